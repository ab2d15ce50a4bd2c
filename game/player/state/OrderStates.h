#pragma once

#include <array>

#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

// Orders, and the board and the trucks that carry them.

namespace game {

struct InventoryState;

BOOST_DEFINE_ENUM_CLASS(OrderType, Default, Simple, TimeCapped, Leaderboard, FallBack);

/// An order. Its times are in seconds.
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

    static std::vector<ItemPileState> PileStateFromData(const std::vector<cfg::ItemPile>& piles) {
        return ItemPileState::Create(piles);
    }

    /// The share of what it asks for that the player has; 1 where it asks for nothing.
    float GetProgress(const InventoryState& inventory) const;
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

struct RequestSlot : Object {
    TimerState timerUntilNext;
    Own<RequestState> Request;     ///< none in an empty slot
    bool Available = false;        ///< its condition held when it was last checked
    bool HasShownRequest = false;  ///< not saved

    /// Empties it, and lets it wait for its next order.
    void SetWaiting(float seconds);
};
BOOST_DESCRIBE_STRUCT(RequestSlot, (), (timerUntilNext, Request, Available))

struct RequestManagerState {
    std::vector<RequestSave> ReqiredRequests;  ///< not read by the game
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

/// One truck. Its boxes are the piles that its order asks for, and once it is back those of the reward.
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

    /// True also for a box that it doesn't have.
    bool IsBoxEmpty(int index) const;
    bool AllBoxesEmpty() const { return CountFilledBoxes() == 0; }
    bool AllBoxesFull() const { return CountFilledBoxes() == CurrentBoxCount(); }
    /// Boxes of the reward that are still to be taken.
    int FullBoxesAmount() const { return Status == SalesStatus::Arrived ? CountFilledBoxes() : 0; }
    bool HaveReward() const { return FullBoxesAmount() > 0; }

    // None for a box that the order doesn't have.
    const ItemPileState* GetRequestPile(int index) const;
    const ItemPileState* GetRewardPile(int index) const;
    std::optional<int> GetRequestExp(int index) const;

    bool CanFillBox(int index, const InventoryState& inventory) const;
    /// The last box that can be filled, or -1.
    int GetNext(const InventoryState& inventory) const;
    bool CanFillOneBox(const InventoryState& inventory) const;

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

/// The truck that comes visiting.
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
