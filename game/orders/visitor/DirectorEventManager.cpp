#include "game/orders/visitor/DirectorEventManager.h"

#include "engine/core/Random.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Trucks.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/DateUtils.h"
#include "game/core/utils/WeightedRollUtils.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/SceneManager.h"
#include "game/interface/UIManager.h"
#include "game/orders/visitor/EventDirectorTruckView.h"
#include "game/orders/visitor/UIWindowEventDirector.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/store/BillingManager.h"
#include "game/store/videos/AdManager.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr float SecondsToArrive = 2;

const LuaRegistrator visitorFunctions([](Script& script) {
    script.Register("showDirectorEventWindow", [] { UIManager::instance->EnqueueWindow<UIWindowEventDirector>(); });
    script.Register("resetAds", [] {
        AdManager::instance->ResetAdLimit(DateUtils::LocalNow());
        DirectorEventManager::instance->ShowNextTruck();
    });
});

}  // namespace

void DirectorEventManager::Initialize(PlayerState& state) {
    _state = &state.DirectorEventManagerState;
    EventAggregator::instance->OnSecondTick.Add(this, &DirectorEventManager::CheckTimers);
    EventAggregator::instance->OnSceneObjectsLoaded.Add(this, &DirectorEventManager::Setup);
}

void DirectorEventManager::Setup() {
    const auto views = SceneManager::instance->GetObjectViewsByType<EventDirectorTruckView>();
    View = views.empty() ? nullptr : views.front();
    _isHere = !_state->CurrentTruckTimer.IsDone() || HasOffer();
    if (View)
        View->SetVisible(_isHere);
}

void DirectorEventManager::CheckTimers() {
    if (!View)
        return;
    if (!Enabled) {
        Enabled = LuaExtension::IsTrue(DB::DirectorEventSettings().EnableCondition);
        return;
    }
    // The first visit is the lesson's.
    if (!TutorialManager::instance->SequenceIsCompleted(Lessons::Director))
        return TutorialManager::instance->AddToQueue(Lessons::Director, true);

    if (_isHere && _state->CurrentTruckTimer.IsDone() && !IsTruckHeld())
        MoveOut();
    if (_state->ResetTimer.IsDone()) {
        _state->ResetTimer.SetTarget(GetTimeToNextReset());
        _state->TodayTrucks = 0;
    }
    if (_state->NextTruckTimer.IsDone() && !HasOffer())
        ShowNextTruck();
}

float DirectorEventManager::GetTimeToNextReset() {
    const DateTime now = DateUtils::LocalNow();
    return DateUtils::SecondsIn(DateUtils::DateOf(now) + std::chrono::days(1) + DB::DirectorEventSettings().ResetTime -
                                now);
}

const std::vector<cfg::TimeData>& DirectorEventManager::GetArrivalTimes() {
    const cfg::DirectorEventSettings& settings = DB::DirectorEventSettings();
    return BillingManager::instance->IsPaying() ? settings.ArrivalTimeForPayingPlayer
                                                : settings.ArrivalTimeForNonPayingPlayer;
}

float DirectorEventManager::GetTruckArrivalTime(int truckId) {
    const std::vector<cfg::TimeData>& times = GetArrivalTimes();
    return DateUtils::SecondsIn(times.at(std::min<size_t>(truckId, times.size() - 1)).Time);
}

int DirectorEventManager::RemainTrucksToday() const {
    return std::max(static_cast<int>(GetArrivalTimes().size()) - TodayTrucks(), 0);
}

bool DirectorEventManager::IsTruckOnScene() const {
    return !_state->CurrentTruckTimer.IsDone() && _state->CurrentTruckTimer.ElapsedSeconds() > SecondsToArrive;
}

bool DirectorEventManager::IsTruckHeld() const {
    return IsPlayerLocked || HasOffer() || AdManager::instance->EventAdInProgress();
}

void DirectorEventManager::ShowNextTruck() {
    const float visit = DateUtils::SecondsIn(DB::DirectorEventSettings().WaitingTime);
    _state->CurrentTruckTimer.SetTarget(visit);
    _state->NextTruckTimer.SetTarget(visit + GetTruckArrivalTime(_state->TodayTrucks++));
    if (!IsPlayerLocked)
        MoveIn();
}

void DirectorEventManager::MoveIn(Callback<> onComplete) {
    _isHere = true;
    if (View)
        View->MoveIn(std::move(onComplete));
    EventAggregator::instance->HandleTruckMoveIn();
}

void DirectorEventManager::MoveOut() {
    _isHere = false;
    if (View)
        View->MoveOut();
    EventAggregator::instance->HandleTruckMoveOut();
}

void DirectorEventManager::CompleteEvent() {
    _state->NextTruckTimer.SetTarget(_state->NextTruckTimer.TargetMillis() - _state->CurrentTruckTimer.TargetMillis());
    _state->CurrentTruckTimer.ForceComplete();
    IsPlayerLocked = false;
}

OrderResult DirectorEventManager::ShowAd() {
    if (!AdManager::instance->IsRewardedAdAvailable())
        return OrderResult::NoVideo;
    if (AdManager::instance->EventAdInProgress() || HasOffer())
        return OrderResult::NothingThere;
    AdManager::instance->ShowDirectorEventAd({this, [this] { GiveReward(); }});
    return OrderResult::Done;
}

void DirectorEventManager::GiveReward() {
    _state->Offer = GenerateReward();
    ++_state->RewardCount;
    EventAggregator::instance->HandleEventDirectorWatch();
}

DirectorEventRewardData DirectorEventManager::GenerateReward() const {
    const auto orders = DB::instance->GameData.GetDirectorEventOrders();
    const auto order = std::ranges::find(orders, _state->RewardCount, &cfg::DirectorEventOrder::OrderNum);
    const bool isPredefined = order != orders.end();
    return {.IsJackpot = Random::Shared().Chance(isPredefined ? order->JackpotChance
                                                              : DB::DirectorEventSettings().DefaultJakpotChance),
            .Items = isPredefined && order->FixedReward.size() == RewardCount
                         ? ItemPileState::Create(order->FixedReward)
                         : GenerateRewardItems()};
}

std::vector<ItemPileState> DirectorEventManager::GenerateRewardItems() {
    std::vector<const cfg::DirectorEventReward*> available, left;
    for (const cfg::DirectorEventReward& reward : DB::instance->GameData.GetDirectorEventRewards()) {
        if (reward.Weight > 0 && LuaExtension::IsTrue(reward.Condition))
            available.push_back(&reward);
    }
    std::vector<ItemPileState> piles;
    while (!available.empty() && piles.size() < RewardCount) {
        // A reward comes twice only if there are too few.
        if (left.empty())
            left = available;
        const cfg::DirectorEventReward* drawn =
            WeightedRollUtils::WeightedRoll(left, &cfg::DirectorEventReward::Weight);
        std::erase(left, drawn);
        piles.push_back({drawn->Item->Id, drawn->Count});
    }
    return piles;
}

OrderReward DirectorEventManager::TryTake(std::optional<int> barrel) {
    if (!HasOffer() || (!barrel && !Offer().IsJackpot))
        return {OrderResult::NothingThere};

    const std::vector<ItemPileState> piles = barrel ? std::vector{Offer().Items.at(*barrel)} : Offer().Items;
    _state->Offer = {};
    CompleteEvent();
    for (const ItemPileState& pile : piles) {
        RewardManager::AddItemToInventory(pile);
        EventAggregator::instance->HandleGetReward({pile}, CurrencySource::AdReward, "director");
    }
    return {.Piles = piles};
}

}  // namespace game
