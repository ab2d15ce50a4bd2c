#include "game/store/SubscriptionManager.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/DateUtils.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/player/PlayerState.h"
#include "game/store/BillingManager.h"

namespace game {
namespace {

void AnnounceStatus(const SubscriptionState& state) {
    EventAggregator::instance->HandleSubscriptionStatusChanged(state.PrevStatus, state.Status);
}

}  // namespace

void SubscriptionManager::Initialize(PlayerState& state) {
    _state = &state.SubscriptionsState;
    // The store opens only after an answer of the server, which is never before this.
    BillingManager::instance->Initialized.Add(this, &SubscriptionManager::CreateStates);
    TimeManager::instance->RepeatCall(this, 0.3f, [this] { UpdateStates(); });
}

void SubscriptionManager::CreateStates() {
    for (const cfg::Subscriptions& item : DB::instance->GameData.GetSubscriptions()) {
        // One that isn't running is made anew, so that the bank shows what a purchase would bring today.
        if (const SubscriptionState* state = GetItemState(item.Id); state && !state->CanBuy())
            continue;
        _state->Create(item.Id,
                       BillingManager::instance->GetProductDrop(GetStoreId(item), BillingManager::NoneOfferId, true),
                       item.ActivePeriod, item.ResetTime);
    }
    if (!_state->NewDeals)
        _state->NewDeals = AnyInStatus(SubscriptionStatus::CanBuy);
}

bool SubscriptionManager::IsSubscription(std::string_view storeId) {
    return BillingManager::instance->GetSubscriptionData(storeId).first != nullptr;
}

int SubscriptionManager::GetAmountSubscriptionInStatus(SubscriptionStatus status) const {
    return static_cast<int>(
        std::ranges::count_if(_state->Subscriptions, [&](const auto& state) { return state->Status == status; }));
}

int SubscriptionManager::GetRewardsCount(const SubscriptionState& state) {
    return state.ResetTime.count() > 0 ? static_cast<int>(state.ActivePeriod / state.ResetTime) : 0;
}

int SubscriptionManager::GetOneRewardAmount(const SubscriptionState& state) {
    int amount = 0;
    for (const ItemPileState& pile : state.Reward)
        amount += pile.Count;
    return amount;
}

void SubscriptionManager::BuySubscription(const cfg::Subscriptions& item, std::vector<ItemPileState> reward) {
    if (_state->CanBuy(item.Id))
        AnnounceStatus(_state->Buy(item.Id, DateUtils::SecondsIn(item.ActivePeriod),
                                   DateUtils::SecondsIn(item.ResetTime), std::move(reward)));
}

std::vector<ItemPileState> SubscriptionManager::CollectReward(const cfg::Subscriptions& item) {
    SubscriptionState* state = _state->GetById(item.Id);
    if (!state || !state->CanCollect())
        return {};
    state->Collect();
    if (GetAmountCollectedRewards(*state) >= GetRewardsCount(*state))
        state->SetCanBuy();
    // Copied: whoever hears of the status may begin the subscription anew.
    std::vector<ItemPileState> reward = state->Reward;
    RewardManager::instance->AddReward(RewardObject(reward), CurrencySource::Inapp, GetStoreId(item));
    AnnounceStatus(*state);
    return reward;
}

void SubscriptionManager::UpdateStates() {
    for (const Own<SubscriptionState>& state : _state->Subscriptions) {
        if (state->CanBuy() || !state->NextRewardTimer.IsDone())
            continue;
        const float interval = DateUtils::SecondsIn(state->ResetTime);
        if (GetAmountCollectedRewards(*state) >= GetRewardsCount(*state))
            AnnounceStatus(state->SetCanBuy());
        else if (state->CanCollect())
            state->ResetNextRewardTimer(interval);
        else
            AnnounceStatus(state->SetCanCollect(interval));
    }
}

}  // namespace game
