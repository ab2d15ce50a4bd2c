#pragma once

#include <array>

#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

// Orders: those on the order board, and those of the sales trucks.

namespace game {

struct InventoryState;

BOOST_DEFINE_ENUM_CLASS(OrderType, Default, Simple, TimeCapped, Leaderboard, FallBack);

/// An order. Its times are in seconds, and it asks for one pile a box.
struct RequestState : Object {
    bool CanDecline = true;
    std::string OrderId;
    OrderType Type = OrderType::Default;
    int PredictedValue = 0;
    int ActualValue = 0;
    float AverageTime = 0;
    float GeneratedTime = 0;
    float DeclineCooldown = 0;
    float TimeMin = 0;
    float TimeMax = 0;
    std::vector<ItemPileState> RequestItems;  ///< one for each box
    std::vector<ItemPileState> RewardItems;
    std::vector<int> RequestExps;  ///< experience for each box
    std::string Requester;
    std::string RequesterBg;
    std::string LeaderboardRequestId;

    /// The share of the ordered things that the player has; 1 for an order that asks for nothing.
    float GetProgress(const InventoryState& inventory) const;

    // Nothing calls this at present.

    static std::vector<ItemPileState> PileStateFromData(const std::vector<cfg::ItemPile>& piles) {
        return ItemPileState::Create(piles);
    }
};
BOOST_DESCRIBE_STRUCT(RequestState, (),
                      (CanDecline, OrderId, Type, PredictedValue, ActualValue, AverageTime, GeneratedTime,
                       DeclineCooldown, TimeMin, TimeMax, RequestItems, RewardItems, RequestExps, Requester,
                       RequesterBg, LeaderboardRequestId))

/// An order that pays for watching a video.
struct AdRequest : RequestState {
    AdRequest() {
        Requester = "AD_REQUEST_REQUESTER";
        OrderId = "AD_REQUEST";
    }
};
BOOST_DESCRIBE_STRUCT(AdRequest, (RequestState), ())

// The order board

struct RequestSave {
    Own<RequestState> request;
};
BOOST_DESCRIBE_STRUCT(RequestSave, (), (request))

/// A place on the order board.
struct RequestSlot : Object {
    TimerState timerUntilNext;
    Own<RequestState> Request;     ///< none in an empty slot
    bool Available = false;        ///< its condition held when it was last checked
    bool HasShownRequest = false;  ///< not saved

    /// Empties the place, and lets it wait `seconds` for its next order.
    void SetWaiting(float seconds);
};
BOOST_DESCRIBE_STRUCT(RequestSlot, (), (timerUntilNext, Request, Available))

struct RequestManagerState {
    std::vector<RequestSave> ReqiredRequests;  ///< kept in saves, but not read by the game
    std::vector<Own<RequestSlot>> RequestSlots;
    IdMap<int> GeneratedOrders;  ///< how often each pattern with a limit was used
    int CompletedRequestCount = 0;
    int CreatedRequestCount = 0;
    std::string CurrentProgressId;
    int CurrentProgressScore = 0;
    std::vector<ItemPileState> CurrentProgressRewards;
};
BOOST_DESCRIBE_STRUCT(RequestManagerState, (),
                      (ReqiredRequests, RequestSlots, GeneratedOrders, CompletedRequestCount, CreatedRequestCount,
                       CurrentProgressId, CurrentProgressScore, CurrentProgressRewards))

// Trucks

BOOST_DEFINE_ENUM_CLASS(SalesStatus, Locked, Waiting, OnRoad, Arrived);

/// One truck. Its boxes hold what its order asks for, and once the truck is back the reward.
struct SalesTruckState : Object {
    static constexpr int MaxBoxCount = 6;

    Own<RequestState> CurrentRequest;
    std::array<bool, MaxBoxCount> FilledBoxes{};
    TimerState RoadTime;
    SalesStatus Status = SalesStatus::Locked;
    bool HaveBeenSeen = true;
    int Index = 0;

    int CurrentBoxCount() const;
    float TimeLeft() const { return RoadTime.Remaining(); }

    /// Whether the box is empty; true also for a box that the truck doesn't have.
    bool IsBoxEmpty(int index) const;
    bool AllBoxesEmpty() const { return CountFilledBoxes() == 0; }
    bool AllBoxesFull() const { return CountFilledBoxes() == CurrentBoxCount(); }
    /// How many boxes of the reward the player has yet to take.
    int FullBoxesAmount() const { return Status == SalesStatus::Arrived ? CountFilledBoxes() : 0; }

    // These three tell what a box is to hold, gives back, and earns in experience. Null or none for a box that the
    // order doesn't have.
    const ItemPileState* GetRequestPile(int index) const;
    const ItemPileState* GetRewardPile(int index) const;
    std::optional<int> GetRequestExp(int index) const;

    bool CanFillBox(int index, const InventoryState& inventory) const;
    /// The last box that the player can fill now; -1 for none.
    int GetNext(const InventoryState& inventory) const;
    bool CanFillOneBox(const InventoryState& inventory) const;

    // Only tests call this at present.

    bool HaveReward() const { return FullBoxesAmount() > 0; }

private:
    int CountFilledBoxes() const;
};
BOOST_DESCRIBE_STRUCT(SalesTruckState, (), (CurrentRequest, FilledBoxes, RoadTime, Status, HaveBeenSeen, Index))

struct TruckManagerState {
    bool isSalesTruckLocked = true;
    int QueueCounter = 0;
    int timesSent = 0;
    std::array<Own<SalesTruckState>, 3> Trucks;  ///< empty until their manager makes them
};
BOOST_DESCRIBE_STRUCT(TruckManagerState, (), (isSalesTruckLocked, QueueCounter, timesSent, Trucks))

/// What a video at the visiting truck has earned.
struct DirectorEventRewardData {
    bool IsJackpot = false;
    std::vector<ItemPileState> Items;  ///< one pile for each barrel, from left to right
};
BOOST_DESCRIBE_STRUCT(DirectorEventRewardData, (), (IsJackpot, Items))

/// When the visiting truck comes and goes, and what it has brought.
struct DirectorEventManagerState {
    TimerState NextTruckTimer;
    TimerState CurrentTruckTimer;
    TimerState ResetTimer;
    int RewardCount = 0;
    int TodayTrucks = 0;
    DirectorEventRewardData Offer;
};
BOOST_DESCRIBE_STRUCT(DirectorEventManagerState, (),
                      (NextTruckTimer, CurrentTruckTimer, ResetTimer, RewardCount, TodayTrucks, Offer))

}  // namespace game
