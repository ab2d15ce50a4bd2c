/*
 * Keeps the truck yard in step with `SalesTruckManager` by asking it anew on each frame tick.
 * Initialize places the cars at once; from then on FollowTrucks lets them drive, moves the carter
 * and sets the orbs. The orbs come only once the interface has found its components, so the code
 * that uses them checks for them first. The manager knows a truck's status, but only its car knows
 * whether it has come to rest.
 */
#include "game/orders/trucks/TruckVisual.h"

#include <algorithm>

#include "engine/motion/clips/Animator.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/interface/UIManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/TruckContainer.h"
#include "game/orders/trucks/TruckOrbs.h"
#include "game/people/figures/CharacterSpineVisual.h"

namespace game {
namespace {

/// The name of the carter's node, and of his character.
constexpr std::string_view Carter = "Vazezazi";

bool IsInTheYard(int truckIndex) {
    const SalesTruckManager& trucks = *SalesTruckManager::instance;
    const SalesStatus status = trucks.GetStatus(truckIndex);
    return !trucks.IsSalesTruckLocked() && (status == SalesStatus::Waiting || status == SalesStatus::Arrived);
}

}  // namespace

/// The parking place of the trucks, whose rules are `SalesTruckManager`'s.
class TruckLogic : public SceneObjectBase {};
SCENE_OBJECT(Truck, TruckLogic, TruckVisual)

void TruckVisual::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);
    for (int i = 0; i < SalesTruckManager::TruckCount; ++i) {
        // The bays are the nodes Car0, Car1 and Car2, so a place in `_trucks` is also the truck's
        // index in the manager.
        _trucks.emplace_back(FindRecursive(fmt::format("Car{}", i))->Get<TruckContainer>());
        UpdateTruck(i, false);
    }
    DressCarter();

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnFrameTick.Add(this, &TruckVisual::FollowTrucks);
    if (UIManager::instance->HaveComponentsFound())
        CreateOrbs();
    else
        hub.OnUIComponentsFound.AddOnce(this, &TruckVisual::CreateOrbs);
}

void TruckVisual::DressCarter() {
    const Node* carter = FindRecursive(Carter);
    VazezaziAnimator = carter->Get<Animator>();
    const cfg::ChibiCharacter& look = DB::instance->GameData.GetChibiCharacter(Carter);
    carter->GetBelow<CharacterSpineVisual>(Search::All)
        ->SetSkin(look.Skin, {look.MainColor, look.LipsColor, look.EyeBrowsColor, look.PupilsColor, look.BlushColor});
    RefitModel();
}

void TruckVisual::CreateOrbs() {
    UIManager& interface = *UIManager::instance;
    if (!HasModel() || !interface.OrbsRoot)
        return;
    _statusOrb = interface.CreateOrb<UIOrbTruckStatus>(CreateOrbAnchor());
    _statusOrb->OnClick.Add(this, &TruckVisual::EnterUi);

    _timerOrb = interface.CreateOrb<UIOrbTruckTimer>(FindRecursive("legacy_OrbAnchor"));
    _timerOrb->SetOffsets({0, 0.5f, 0}, Vec2(0));
    _timerOrb->SetVisibility(false);
}

void TruckVisual::Destroyed() {
    SceneObjectView::Destroyed();
    if (_statusOrb)
        _statusOrb->GetNode()->Destroy();
    if (_timerOrb)
        _timerOrb->GetNode()->Destroy();
}

void TruckVisual::FollowTrucks() {
    for (int i = 0; i < SalesTruckManager::TruckCount; ++i)
        UpdateTruck(i, true);
    // The cars go first: HasVisuallyArrived reads the "Show" that the loop has just set, so the
    // carter is called off in the same tick as the last parked car.
    VazezaziAnimator->SetBool("Show", HasVisuallyArrived());
    if (_statusOrb)
        UpdateStatusOrb();
    if (_timerOrb)
        _timerOrb->SetVisibility(SalesTruckManager::instance->GetNearestArrival() > 0);
}

void TruckVisual::UpdateTruck(int index, bool drives) {
    TruckContainer& car = *_trucks[index];
    // Cars that are due together come one after the other.
    const bool waitsItsTurn = drives && !car.IsShown() &&
                              std::ranges::any_of(_trucks, [](const auto& other) { return other->BlocksTheWayIn(); });
    // A car that is shown already never waits, or its own BlocksTheWayIn would call it back. When
    // cars 0 and 1 are due in one tick, 0 gets "Show" and holds 1 back until it has done 65% of
    // "arrive".
    car.SetShown(IsInTheYard(index) && !waitsItsTurn, drives);
}

void TruckVisual::UpdateStatusOrb() {
    using enum UIOrbTruckStatus::TruckStatus;
    const SalesTruckManager& trucks = *SalesTruckManager::instance;
    // Rewards go before loading: with a full box on truck 0 and goods for truck 1, the orb shows
    // the pickup.
    _statusOrb->SetStatus(trucks.HaveRewardAny() ? ReadyToPickup : trucks.CanLoadAny() ? ReadyToLoad : None);
}

bool TruckVisual::HasVisuallyArrived() const {
    return std::ranges::any_of(_trucks, [](const TruckContainer* car) { return car->HaveVisualArrived(); });
}

void TruckVisual::EnterUi() {
    // An empty yard opens the window too, as long as no truck has the status Arrived.
    if (HasVisuallyArrived() || !SalesTruckManager::instance->AnyInState(SalesStatus::Arrived))
        SalesTruckManager::instance->HandleSalesTruckClicked();
}

void TruckVisual::ShowTooltip() {
    if (SalesTruckManager::instance->IsSalesTruckLocked())
        SceneObjectView::ShowTooltip();
}

}  // namespace game
