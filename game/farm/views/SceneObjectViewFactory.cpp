#include "game/farm/views/SceneObjectViewFactory.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/construction/ConstructionSpotView.h"
#include "game/farm/construction/SocialConstructionView.h"
#include "game/farm/jobs/BlockerView.h"
#include "game/farm/jobs/CommunalView.h"
#include "game/farm/jobs/HouseView.h"
#include "game/farm/views/BuildingView.h"
#include "game/farm/views/SmallViews.h"
#include "game/orders/OrderBoardView.h"
#include "game/orders/trucks/TruckVisual.h"
#include "game/orders/visitor/EventDirectorTruckView.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/field/FieldView.h"
#include "game/production/pasture/PastureView.h"

namespace game {
namespace {

template <class T>
SceneObjectView* ViewOn(Node& instance) {
    return instance.GetOrAdd<T>();
}

struct ViewKind {
    cfg::SceneObjectType Type;
    SceneObjectView* (*Create)(Node& instance);
};

/// A type that is not listed has the plain view.
constexpr ViewKind ViewKinds[] = {
    {cfg::SceneObjectType::Factory, ViewOn<FactoryView>},
    {cfg::SceneObjectType::Field, ViewOn<FieldView>},
    {cfg::SceneObjectType::Pasture, ViewOn<PastureView>},
    {cfg::SceneObjectType::Decor, ViewOn<DecorView>},
    {cfg::SceneObjectType::ConstructionSpot, ViewOn<ConstructionSpotView>},
    {cfg::SceneObjectType::Preview, ViewOn<PreviewView>},
    {cfg::SceneObjectType::Communal, ViewOn<CommunalView>},
    {cfg::SceneObjectType::Trash, ViewOn<BlockerView>},
    {cfg::SceneObjectType::House, ViewOn<HouseView>},
    {cfg::SceneObjectType::OrderBoard, ViewOn<OrderBoardView>},
    {cfg::SceneObjectType::Barn, ViewOn<BarnView>},
    {cfg::SceneObjectType::Truck, ViewOn<TruckVisual>},
    {cfg::SceneObjectType::SocialConstruction, ViewOn<SocialConstructionView>},
    {cfg::SceneObjectType::Academy, ViewOn<AcademyView>},
    {cfg::SceneObjectType::EventDirectorTruck, ViewOn<EventDirectorTruckView>},
};

}  // namespace

SceneObjectView* SceneObjectViewFactory::Create(cfg::SceneObjectType type, Node& instance) {
    if (type == cfg::SceneObjectType::Default)
        return nullptr;
    const auto* kind = std::ranges::find(ViewKinds, type, &ViewKind::Type);
    return kind != std::end(ViewKinds) ? kind->Create(instance) : ViewOn<SceneObjectView>(instance);
}

}  // namespace game
