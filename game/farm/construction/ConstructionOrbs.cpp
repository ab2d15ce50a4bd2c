#include "game/farm/construction/ConstructionOrbs.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/construction/ConstructionSpotView.h"
#include "game/farm/construction/EvolvableView.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/player/state/SceneStates.h"

namespace game {

COMPONENT(UIOrbBuildingConstruction)
COMPONENT(UIOrbSocialConstruction)

void UIOrbBuildingConstruction::SetContent(ConstructionSpotView& constructionView) {
    const ConstructionSpot& spot = constructionView.Spot();
    UIOrbSpeedupTimer::SetContent(&spot.ConstructionState().TimerState,
                                  {&constructionView, [&constructionView] { constructionView.ConfirmSpeedUp(); }},
                                  spot.Data().Name, {constructionView.GetNode()});
}

void UIOrbSocialConstruction::SetContent(EvolvableView& construction) {
    _construction = &construction.Evolvable();
    const std::optional<TimerState>& timer = _construction->EvolvableState().ConstructionTimer;
    UIOrbSpeedupTimer::SetContent(timer ? &*timer : nullptr,
                                  {&construction, [&construction] { construction.HandleSpeedup(); }},
                                  _construction->Data().Name);
}

void UIOrbSocialConstruction::UpdateOrbs(bool askRes) {
    SetReadyToUnwrap(askRes);
    UpdatePaymentIcon();
}

void UIOrbSocialConstruction::Subscribe() {
    UIOrbBuildingConstruction::Subscribe();
    EventAggregator::instance->OnInventoryItemsChanged.Add(WhileWanted(), [this] { UpdatePaymentIcon(); });
    UpdatePaymentIcon();
}

void UIOrbSocialConstruction::UpdatePaymentIcon() {
    if (!_construction)
        return;
    if (!_construction->IsStarted() || _construction->Data().SocialConstructionData->Stage == -1)
        _mainIcon->SetPicture(_startIcon);
    else if (!InventoryManager::instance->CanTake(_construction->CurrentCost()))
        _mainIcon->SetPicture(_noResIcon);
    else
        _mainIcon->SetPicture(_construction->IsFinal() ? _needFinihsIcon : _needNextIcon);
}

}  // namespace game
