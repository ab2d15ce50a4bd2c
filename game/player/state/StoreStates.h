#pragma once

#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

// What the store remembers: videos, offers, purchases and subscriptions.

namespace game {

/// How many videos the player has watched today.
struct AdState {
    DateTime LastCheckDay = MinDateTime;
    int RequestAdsWatchedToday = 0;
    int TruckAdsWatchedToday = 0;
    bool IsRequestAdDeclined = false;
};
BOOST_DESCRIBE_STRUCT(AdState, (), (LastCheckDay, RequestAdsWatchedToday, TruckAdsWatchedToday, IsRequestAdDeclined))

/// Counts what the player does, to find the moment for the question of a rating.
struct RateState {
    bool IsShown = false;
    int MiniGameCounter = 0;
    int RequestCounter = 0;
    int BuildingCounter = 0;
    int HeroTaskCounter = 0;
};
BOOST_DESCRIBE_STRUCT(RateState, (), (IsShown, MiniGameCounter, RequestCounter, BuildingCounter, HeroTaskCounter))

BOOST_DEFINE_ENUM_CLASS(OfferStateType, Initial, Active, Bought, Closed);

struct OfferState {
    int OfferId = 0;
    OfferStateType Type = OfferStateType::Initial;
};
BOOST_DESCRIBE_STRUCT(OfferState, (), (OfferId, Type))

struct OfferSkill {
    std::string Id;
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(OfferSkill, (), (Id, Level))

/// A worker who comes with an offer.
struct WorkerOfferStats {
    std::string Name;
    std::string VisualId;
    std::vector<OfferSkill> Skills;
    std::string PerkId;
};
BOOST_DESCRIBE_STRUCT(WorkerOfferStats, (), (Name, VisualId, Skills, PerkId))

/// A purchase that was begun in the store and is not yet delivered. It keeps what was promised, since the offer may be
/// over by then.
struct OfferPendingPurchase {
    std::string ProductId;
    int OfferId = 0;
    std::string TriggerOfferId;
    std::vector<ItemPileState> Goods;
    std::optional<WorkerOfferStats> Worker;
    bool IsRepeatable = false;
    std::string ReceiptId;  ///< empty until it is paid for
    std::string UserId;     ///< the account that began it
};
BOOST_DESCRIBE_STRUCT(OfferPendingPurchase, (),
                      (ProductId, OfferId, TriggerOfferId, Goods, Worker, IsRepeatable, ReceiptId, UserId))

struct PiggyBankData {
    int MinToBuy = 0;
    int Max = 0;
    std::string MinProductId;
};
BOOST_DESCRIBE_STRUCT(PiggyBankData, (), (MinToBuy, Max, MinProductId))

struct PiggyBankState {
    std::optional<PiggyBankData> PiggyData;
    int OfferId = -1;
    int Accumulated = 0;
    DateTime LastCompletion = MinDateTime;
    bool LastWasBought = false;
};
BOOST_DESCRIBE_STRUCT(PiggyBankState, (), (PiggyData, OfferId, Accumulated, LastCompletion, LastWasBought))

BOOST_DEFINE_ENUM_CLASS(TriggeredOfferActions, None, Rejected, Bought);

struct TriggeredOffer {
    std::string Id;
    int Counter = 0;
    int64_t ShowTimeStamp = 0;  ///< milliseconds since 1970
    TriggeredOfferActions LastAction = TriggeredOfferActions::None;
};
BOOST_DESCRIBE_STRUCT(TriggeredOffer, (), (Id, Counter, ShowTimeStamp, LastAction))

struct TriggerOfferState {
    std::vector<TriggeredOffer> ShownOffers;
};
BOOST_DESCRIBE_STRUCT(TriggerOfferState, (), (ShownOffers))

struct BillingState {
    std::vector<OfferState> OffersStates;
    std::vector<OfferPendingPurchase> OffersPendingPurchase;
    game::PiggyBankState PiggyBankState;
    game::TriggerOfferState TriggerOfferState;
    bool PlayerIsPaying = false;
    DateTime LastPurchase = MinDateTime;
    int PaidTotal = 0;
    /// Digests of the receipts whose goods this farm has got, so that none is delivered twice.
    std::vector<std::string> SettledReceipts;
};
BOOST_DESCRIBE_STRUCT(BillingState, (),
                      (OffersStates, OffersPendingPurchase, PiggyBankState, TriggerOfferState, PlayerIsPaying,
                       LastPurchase, PaidTotal, SettledReceipts))

BOOST_DEFINE_ENUM_CLASS(SubscriptionStatus, CanBuy, CanCollectReward, WaitForNextReward);

/// A subscription. Once bought, it goes back and forth between a reward that can be collected and the wait for the next
/// one. Times are in seconds.
struct SubscriptionState : Object {
    std::string Id;
    SubscriptionStatus Status = SubscriptionStatus::CanBuy;
    SubscriptionStatus PrevStatus = SubscriptionStatus::CanBuy;
    TimerState EndTimer;
    TimerState NextRewardTimer;
    std::vector<ItemPileState> Reward;  ///< what one collection gives
    TimeSpan ActivePeriod{};
    TimeSpan ResetTime{};           ///< between two rewards
    int CompleteRewardsAmount = 0;  ///< rewards that came due since the purchase

    bool CanBuy() const { return Status == SubscriptionStatus::CanBuy; }
    bool CanCollect() const { return Status == SubscriptionStatus::CanCollectReward; }

    void SetStatus(SubscriptionStatus status);
    SubscriptionState& Collect();
    SubscriptionState& SetCanCollect(float nextRewardTime);
    /// Starts the wait for another reward, and counts the last one as come due.
    void ResetNextRewardTimer(float nextRewardTime);
    /// Ends the subscription, as the bought period is over.
    SubscriptionState& Complete();
    /// Ends the subscription like `Complete`, and forgets how many rewards came due.
    SubscriptionState& SetCanBuy();

    // Nothing calls this at present.

    SubscriptionState& SetWaitForNextReward(float nextRewardTime);
};
BOOST_DESCRIBE_STRUCT(SubscriptionState, (),
                      (Id, Status, PrevStatus, EndTimer, NextRewardTimer, Reward, ActivePeriod, ResetTime,
                       CompleteRewardsAmount))

struct SubscriptionsState {
    std::vector<Own<SubscriptionState>> Subscriptions;
    std::optional<bool> NewDeals;

    SubscriptionState* GetById(std::string_view id) const;
    /// The first subscription that is running. Null for none.
    SubscriptionState* GetFirst() const;

    // These two add the subscription if the player doesn't have it yet.
    SubscriptionState& Create(std::string_view id, std::vector<ItemPileState> reward, TimeSpan activePeriod,
                              TimeSpan resetTime);
    SubscriptionState& Buy(std::string_view id, float endTime, float nextRewardTime, std::vector<ItemPileState> reward);

    // These throw if the player doesn't have the subscription.
    bool CanBuy(std::string_view id) const { return Existing(id).CanBuy(); }
    bool CanCollect(std::string_view id) const { return Existing(id).CanCollect(); }
    SubscriptionState& Collect(std::string_view id) { return Existing(id).Collect(); }
    SubscriptionState& SetCanCollect(std::string_view id, float next) { return Existing(id).SetCanCollect(next); }
    SubscriptionState& Complete(std::string_view id) { return Existing(id).Complete(); }

private:
    SubscriptionState& Existing(std::string_view id) const;
    SubscriptionState& GetOrAdd(std::string_view id);
};
BOOST_DESCRIBE_STRUCT(SubscriptionsState, (), (Subscriptions, NewDeals))

}  // namespace game
