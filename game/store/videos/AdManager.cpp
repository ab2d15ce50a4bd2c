#include "game/store/videos/AdManager.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/DateUtils.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/interface/UIManager.h"
#include "game/player/PlayerState.h"
#include "game/store/videos/AdService.h"

namespace game {

void AdManager::Initialize(PlayerState& state) {
    _state = &state.AdState;
    EventAggregator::instance->OnHalfMinuteTick.Add(this, &AdManager::CheckResetLimit);
    CheckResetLimit();
}

void AdManager::CheckResetLimit() {
    const DateTime now = DateUtils::LocalNow();
    const DateTime today = DateUtils::DateOf(now);
    if (today > DateUtils::DateOf(_state->LastCheckDay) && now - today >= DB::AdsSettings().DayLimitResetTime)
        ResetAdLimit(now);
}

void AdManager::ResetAdLimit(DateTime resetDate) {
    *_state = {.LastCheckDay = DateUtils::DateOf(resetDate)};
}

bool AdManager::IsRewardedAdAvailable() const {
    return AdService::Current().IsRewardedVideoAvailable();
}

int AdManager::OrderBoardAdRemain() const {
    return DB::AdsSettings().RequestVideosPerDay - _state->RequestAdsWatchedToday;
}

int AdManager::TruckAdRemain() const {
    return DB::AdsSettings().TruckVideosPerDay - _state->TruckAdsWatchedToday;
}

void AdManager::ShowRewardedAd(AdSource source, bool& inProgress, Outcomes outcomes) {
    const auto hasPaid = std::make_shared<bool>(false);
    const auto end = [&inProgress](const std::function<void()>& outcome) {
        UIManager::instance->SetAdHiderVisible(false);
        UIManager::instance->ExpectNoSecondTap();
        inProgress = false;
        if (outcome)
            outcome();
        // After the reward: what has been waiting for a free screen must not come first.
        EventAggregator::instance->HandleActivityEnd();
    };
    const auto pay = [=] {
        if (!std::exchange(*hasPaid, true) && outcomes.Rewarded)
            outcomes.Rewarded();
    };
    const auto close = [=] { end(*hasPaid ? outcomes.ClosedAfterReward : nullptr); };
    const auto fail = [=](const std::string& error) {
        end(outcomes.Failed);
        EventAggregator::instance->HandleAdFail(source, error);
    };

    inProgress = true;
    UIManager::instance->SetAdHiderVisible(true);
    AdService::Current().ShowRewardedVideo({.Rewarded{this, pay}, .Closed{this, close}, .Failed{this, fail}});
    EventAggregator::instance->HandleAdStart(source);
}

bool AdManager::CanCreateAdRequest() const {
    // The board fills its slots before the videos are set up.
    return _state && !_state->IsRequestAdDeclined && OrderBoardAdRemain() > (_requestAdInProgress ? 1 : 0) &&
           IsRewardedAdAvailable();
}

void AdManager::RequestAdWasDeclined(bool byPlayer) {
    if (byPlayer)
        _state->IsRequestAdDeclined = true;
}

void AdManager::ShowRequestBoardAd(const std::vector<ItemPileState>& reward, Callback<> onRewarded) {
    const auto pay = [this, reward, onRewarded] {
        onRewarded();
        HandleRequestAdRewarded(reward);
    };
    ShowRewardedAd(AdSource::OrderBoard, _requestAdInProgress, {.Rewarded = pay});
}

void AdManager::HandleRequestAdRewarded(const std::vector<ItemPileState>& reward) {
    ++_state->RequestAdsWatchedToday;
    _requestAdInProgress = false;
    // However full the storage is: the player has watched for it.
    RewardManager::instance->GiveInBox(RewardObject(reward), CurrencySource::AdReward, "request board");
    EventAggregator::instance->HandleBoardCompleteWatch();
    EventAggregator::instance->HandleAdCompleted(AdSource::OrderBoard);
}

bool AdManager::IsTruckAdAvailable() const {
    return IsRewardedAdAvailable() && TruckAdRemain() > (_truckAdInProgress ? 1 : 0);
}

void AdManager::ShowTruckAd(int truckIndex, Callback<> successCallback) {
    _truckIndex = truckIndex;
    const auto pay = [this, successCallback] {
        ++_state->TruckAdsWatchedToday;
        successCallback();
        EventAggregator::instance->HandleAdCompleted(AdSource::Truck);
        EventAggregator::instance->HandleTruckCompleteWatch();
    };
    ShowRewardedAd(AdSource::Truck, _truckAdInProgress, {.ClosedAfterReward = pay});
}

void AdManager::ShowDirectorEventAd(Callback<> successCallback, Callback<> failureCallback) {
    const auto pay = [successCallback] {
        successCallback();
        EventAggregator::instance->HandleAdCompleted(AdSource::Producer);
    };
    ShowRewardedAd(AdSource::Producer, _eventAdInProgress, {.ClosedAfterReward = pay, .Failed = failureCallback});
}

}  // namespace game
