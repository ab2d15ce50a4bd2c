#include "game/player/state/StoreStates.h"

#include <stdexcept>
#include <utility>

namespace game {

void SubscriptionState::SetStatus(SubscriptionStatus status) {
    PrevStatus = std::exchange(Status, status);
}

SubscriptionState& SubscriptionState::Collect() {
    SetStatus(SubscriptionStatus::WaitForNextReward);
    return *this;
}

SubscriptionState& SubscriptionState::SetCanCollect(float nextRewardTime) {
    SetStatus(SubscriptionStatus::CanCollectReward);
    ResetNextRewardTimer(nextRewardTime);
    return *this;
}

SubscriptionState& SubscriptionState::SetWaitForNextReward(float nextRewardTime) {
    NextRewardTimer.SetTarget(nextRewardTime);
    return Collect();
}

void SubscriptionState::ResetNextRewardTimer(float nextRewardTime) {
    NextRewardTimer.SetTarget(nextRewardTime);
    ++CompleteRewardsAmount;
}

SubscriptionState& SubscriptionState::Complete() {
    SetStatus(SubscriptionStatus::CanBuy);
    EndTimer.ForceComplete();
    NextRewardTimer.ForceComplete();
    return *this;
}

SubscriptionState& SubscriptionState::SetCanBuy() {
    CompleteRewardsAmount = 0;
    return Complete();
}

SubscriptionState* SubscriptionsState::GetById(std::string_view id) const {
    for (const auto& subscription : Subscriptions) {
        if (subscription->Id == id)
            return subscription.Get();
    }
    return nullptr;
}

SubscriptionState* SubscriptionsState::GetFirst() const {
    for (const auto& subscription : Subscriptions) {
        if (!subscription->CanBuy())
            return subscription.Get();
    }
    return nullptr;
}

SubscriptionState& SubscriptionsState::Create(std::string_view id, std::vector<ItemPileState> reward,
                                              TimeSpan activePeriod, TimeSpan resetTime) {
    SubscriptionState& subscription = GetOrAdd(id);
    subscription.Status = SubscriptionStatus::CanBuy;
    subscription.Reward = std::move(reward);
    subscription.ActivePeriod = activePeriod;
    subscription.ResetTime = resetTime;
    return subscription;
}

SubscriptionState& SubscriptionsState::Buy(std::string_view id, float endTime, float nextRewardTime,
                                           std::vector<ItemPileState> reward) {
    SubscriptionState& subscription = GetOrAdd(id);
    subscription.Status = SubscriptionStatus::CanCollectReward;
    subscription.EndTimer.SetTarget(endTime);
    subscription.NextRewardTimer.SetTarget(nextRewardTime);
    subscription.Reward = std::move(reward);
    subscription.CompleteRewardsAmount = 0;
    return subscription;
}

SubscriptionState& SubscriptionsState::Existing(std::string_view id) const {
    if (SubscriptionState* subscription = GetById(id))
        return *subscription;
    throw std::out_of_range("There is no subscription '" + std::string(id) + "'.");
}

SubscriptionState& SubscriptionsState::GetOrAdd(std::string_view id) {
    if (!GetById(id))
        Subscriptions.emplace_back(Make<SubscriptionState>())->Id = id;
    return Existing(id);
}

}  // namespace game
