/*
 * Leads an object from its starting price through the building time and the finishing price to its
 * next stage. Progress lives in the saved state: a ConstructionTimer that holds a value means
 * started, and Done means the finishing price is paid. The Try methods check the phase first, take
 * the price second and change the state last, so a refusal leaves the object as it was. Paying for
 * the finish does not evolve the object; that is a separate call to FinishConstruction.
 */
#include "game/farm/models/EvolvableSceneObject.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/player/state/SceneStates.h"

namespace game {
namespace {

float SecondsToBuild(const cfg::SceneObject& data) {
    return data.SocialConstructionData ? data.SocialConstructionData->TimeToBuild.count() : 0;
}

}  // namespace

void EvolvableSceneObject::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    SceneObjectBase::Initialize(state, data);
    // A state that already holds a timer passes through here too. StartConstruction then returns
    // at once, so the running time is not reset.
    if (data.SocialConstructionData && data.SocialConstructionData->StartCost.empty())
        StartConstruction();
}

EvolvableSceneObjectState& EvolvableSceneObject::EvolvableState() const {
    // The cast to a reference throws std::bad_cast if the state is of another type.
    return dynamic_cast<EvolvableSceneObjectState&>(State());
}

bool EvolvableSceneObject::IsStarted() const {
    return EvolvableState().ConstructionTimer.has_value();
}

bool EvolvableSceneObject::IsReady() const {
    return IsStarted() && EvolvableState().ConstructionTimer->IsDone();
}

bool EvolvableSceneObject::IsDone() const {
    return EvolvableState().Done;
}

float EvolvableSceneObject::TimeLeft() const {
    return IsStarted() ? EvolvableState().ConstructionTimer->Remaining() : SecondsToBuild(Data());
}

const std::vector<cfg::ItemPile>& EvolvableSceneObject::CurrentCost() const {
    // The result is a reference, so the empty list has to outlive the call.
    static const std::vector<cfg::ItemPile> nothing;
    const auto& stage = Data().SocialConstructionData;
    if (!stage)
        return nothing;
    return IsStarted() ? stage->Cost : stage->StartCost;
}

float EvolvableSceneObject::TimeAfterPayment() const {
    // With 60 seconds for this stage and 300 for the next, the result is 60 before the start and
    // 300 after it.
    if (!IsStarted())
        return SecondsToBuild(Data());
    return IsFinal() ? 0 : SecondsToBuild(*Data().EvolutionObject);
}

bool EvolvableSceneObject::IsFinal() const {
    return !Data().EvolutionObject || !Data().EvolutionObject->SocialConstructionData;
}

ConstructionPayment EvolvableSceneObject::TryStartConstruction() {
    if (IsStarted())
        return ConstructionPayment::NotDue;
    // The price is taken before the timer exists, because CurrentCost changes from StartCost to
    // Cost as soon as it does.
    if (!InventoryManager::instance->Take(CurrentCost()))
        return ConstructionPayment::TooExpensive;
    StartConstruction();
    return ConstructionPayment::Paid;
}

ConstructionPayment EvolvableSceneObject::TrySpeedUp() {
    if (!IsStarted() || IsReady())
        return ConstructionPayment::NotDue;
    if (!SpeedupManager::TrySpeedUp(TimeLeft(), DataId(), SpeedUpTypes::Building))
        return ConstructionPayment::TooExpensive;
    HandleSpeedup();
    return ConstructionPayment::Paid;
}

void EvolvableSceneObject::StartConstruction() {
    if (IsStarted())
        return;
    // The timer is set before the events go out, so whoever handles them finds the object started.
    EvolvableState().ConstructionTimer.emplace().SetTarget(SecondsToBuild(Data()), true);
    OnConstructionBegan.Raise();
    EventAggregator::instance->HandleStartConstruction(this);
}

void EvolvableSceneObject::HandleSpeedup() {
    if (IsStarted())
        EvolvableState().ConstructionTimer->ForceComplete();
}

ConstructionPayment EvolvableSceneObject::TryFinishConstruction() {
    if (!IsReady() || IsDone())
        return ConstructionPayment::NotDue;
    if (!InventoryManager::instance->Take(CurrentCost()))
        return ConstructionPayment::TooExpensive;
    EvolvableState().Done = true;
    // The timer is still there, so CurrentCost gives the same list that was just taken.
    for (const cfg::ItemPile& pile : CurrentCost())
        AnalyticsManager::instance->SpendCurrency(pile.Item.Id, CurrencySource::BuildSocial, pile.Item.Id, pile.Count);
    return ConstructionPayment::Paid;
}

void EvolvableSceneObject::FinishConstruction() {
    if (IsEvolved())
        return;
    // The announcement comes before Evolve, while this model still stands.
    EventAggregator::instance->HandleObjectFinishBuilding(this, false);
    Evolve();
}

}  // namespace game
