#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/orders/OrderResult.h"

namespace cfg {
struct LeaderboardRequestSettings;
struct Order;
struct OrderSlot;
struct OrdersProgress;
}  // namespace cfg

namespace game {

class OrderBoardView;
struct RequestManagerState;
struct RequestSlot;
struct RequestState;

/// Whether there is an order, and it pays for watching a video.
bool IsAd(const RequestState* request);

/// Keeps the orders on the board. Each open slot holds one, or waits for the next; a run of delivered orders earns a
/// gift. What an order asks for is decided in OrderGenerator.h.
class BoardRequestsManager : public BaseManager<BoardRequestsManager> {
public:
    static constexpr std::string_view BoardSceneObjectId = "post_new";

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    RequestManagerState& State() const { return *_state; }
    /// The board as it stands on the farm; null for a farm that is not shown.
    static OrderBoardView* BoardWorldView();
    void ShowRequestList();

    // The slots

    /// Null for an index outside the list.
    RequestSlot* GetSlot(int index) const;
    /// Null for a saved slot that the configuration has lost. Such a slot stays locked.
    static const cfg::OrderSlot* GetSlotConfig(int index);
    const cfg::OrderSlot* GetSlotConfig(const RequestSlot& slot) const;
    /// Opens and locks slots by their conditions. A locked one keeps its order.
    void UpdateSlotsAvailable();
    /// Fills each open slot whose wait is over, if an order fits it. The board does so by itself twice a second.
    void UpdateRequests();
    void SetRequestToSlot(RequestSlot& slot, Own<RequestState> request);
    /// Ends the slot's wait for gems.
    OrderResult TrySkipWait(RequestSlot& slot);

    // The orders

    int CreatedRequests() const;
    int CompletedRequests() const;
    /// Whether an order after this pattern hangs on the board.
    bool HasRequest(std::string_view requestId) const;
    static bool CanCompleteRequest(const RequestState& request);
    /// How much of the order's goods the storage holds, in whole percent; 0 for an order that asks for none.
    static int FullnessRequest(const RequestState& request);
    /// Like all counts, this one leaves out the orders for a video: these ask for no delivery.
    bool HasCompletableRequest() const;
    int GetAvailableRequestsCount() const;
    int GetCompletableRequestsCount() const;
    /// The numbers of the slots whose orders can be delivered.
    std::vector<int> GetCompletableRequestsPos() const;

    /// Takes the order's goods, pays, and puts the next order into the slot.
    OrderReward TryCompleteRequest(RequestSlot& slot);
    /// Takes the order off the board, and its slot waits. Some orders can't be removed `byPlayer`.
    OrderResult HandleRequestCancelled(RequestSlot& slot, bool byPlayer);

    // The orders for a video

    /// Whether such an order hangs on the board.
    bool RequestHasAd() const;
    /// Whether this is such an order, and no video can be shown now.
    static bool LacksItsVideo(const RequestState* request);
    /// Plays the order's video, which fills the slot anew when it has paid.
    OrderResult TryWatchVideo(RequestSlot& slot);
    /// The player is about to look at the board. Orders that lack their video go, but for those they have seen before.
    void HandleBoardShown();
    void RemoveAdRequests(bool byPlayer);

    // The gift for a run of orders

    /// The length and the worth of the present run. Null if no run is meant for the player's level.
    const cfg::OrdersProgress* CurrentProgress() const;
    /// How many orders of the present run are delivered.
    int CurrentProgressScore() const;
    /// What the gift holds.
    const std::vector<ItemPileState>& CurrentProgressRewards() const;
    bool RewardReady() const;
    /// Gives the gift and begins the next run, if the present one is full. Returns what the player has got.
    std::vector<ItemPileState> GiveProgressReward();

    // The orders' contest

    /// Whether there is a contest now in which orders score. The contests hand this in.
    std::function<bool()> IsContestRunning = [] { return false; };
    /// Raised by the contests when one has begun or ended.
    Event<> OnContestChange;
    /// As a contest begins, some of the orders on the board come to count for it.
    void ConvertRequestsToLeaderboard();
    /// The order's grade in a contest. Null unless delivering the order scores now.
    static const cfg::LeaderboardRequestSettings* RequestHasLeaderboardScore(const RequestState& request);

private:
    void UpdateSlotsCount();
    void PruneAdRequests();
    void HandleLevelUp();
    void TryFillSlot(RequestSlot& slot);
    Own<RequestState> GetNew(const cfg::OrderSlot& slot);
    bool IsOrderLimitReached(const cfg::Order& order) const;
    void RecordOrderGenerated(const cfg::Order& order);

    void ResumeProgress();
    void SetupProgress();

    RequestManagerState* _state = nullptr;
};

}  // namespace game
