#pragma once

#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/player/state/StoreStates.h"

namespace cfg {
struct Subscriptions;
}

namespace game {

/// Keeps the subscriptions. One that is bought has a reward to collect in each of its intervals, the first at once; a
/// reward that is left lying is lost. Intervals count from when the game notices them, so a long absence costs one.
class SubscriptionManager : public BaseManager<SubscriptionManager> {
public:
    void Initialize(PlayerState& state) override;

    static bool IsSubscription(std::string_view storeId);
    /// The state of one subscription. Null until the store has first opened.
    const SubscriptionState* GetItemState(std::string_view id) const { return _state->GetById(id); }
    /// The first subscription that is running, or null.
    const SubscriptionState* GetItemState() const { return _state->GetFirst(); }
    int GetAmountSubscriptionInStatus(SubscriptionStatus status) const;
    bool AnyInStatus(SubscriptionStatus status) const { return GetAmountSubscriptionInStatus(status) > 0; }
    bool HasRewardToCollect() const { return AnyInStatus(SubscriptionStatus::CanCollectReward); }

    /// Begins a subscription. Does nothing while it is running.
    void BuySubscription(const cfg::Subscriptions& item, std::vector<ItemPileState> reward);
    /// Gives the reward that waits and returns it, for a flight to the counters. Empty if none waits.
    std::vector<ItemPileState> CollectReward(const cfg::Subscriptions& item);

    static int GetRewardsCount(const SubscriptionState& state);
    static int GetOneRewardAmount(const SubscriptionState& state);
    static int GetTotalReward(const SubscriptionState& state) {
        return GetOneRewardAmount(state) * GetRewardsCount(state);
    }
    /// The number of the present interval, counted from 1.
    static int GetAmountCollectedRewards(const SubscriptionState& state) { return state.CompleteRewardsAmount + 1; }

    /// True until the player has been to the bank after it first had subscriptions.
    bool HasNewDeals() const { return _state->NewDeals.value_or(false); }
    void NewDealViewed() { _state->NewDeals = false; }

private:
    void CreateStates();
    void UpdateStates();

    SubscriptionsState* _state = nullptr;
};

}  // namespace game
