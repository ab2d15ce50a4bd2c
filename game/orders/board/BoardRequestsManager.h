#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/player/ItemPileState.h"

namespace engine {
class Node;
}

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

/// Whether it is an order that pays for watching a video.
bool IsAd(const RequestState* request);

/// Keeps the orders on the board. Each open slot holds one, or waits for the next; a run of delivered orders earns a
/// gift. What an order asks for is decided in OrderGenerator.h.
class BoardRequestsManager : public BaseManager<BoardRequestsManager> {
public:
    using Action = std::function<void()>;

    static constexpr std::string_view BoardSceneObjectId = "post_new";

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    RequestManagerState& State() const { return *_state; }
    /// None on a farm that is not shown.
    static OrderBoardView* BoardWorldView();
    void ShowRequestList();

    // The slots

    /// None outside the list.
    RequestSlot* GetSlot(int index) const;
    /// None for a saved slot that the configuration has lost. It stays locked.
    static const cfg::OrderSlot* GetSlotConfig(int index);
    const cfg::OrderSlot* GetSlotConfig(const RequestSlot& slot) const;
    /// Opens and locks slots by their conditions. A locked one keeps its order.
    void UpdateSlotsAvailable();
    /// Fills each open slot whose wait is over, if an order fits it. Every half second does it.
    void UpdateRequests();
    void SetRequestToSlot(RequestSlot& slot, Own<RequestState> request);

    // The orders

    int CreatedRequests() const;
    int CompletedRequests() const;
    /// By the id of its pattern.
    bool HasRequest(std::string_view requestId) const;
    static bool CanCompleteRequest(const RequestState& request);
    /// How much of it the storage holds, in whole percent; 0 where it asks for nothing.
    static int FullnessRequest(const RequestState& request);
    /// Unlike the three below, this counts an order for a video too.
    bool HasCompletableRequest() const;
    int GetAvailableRequestsCount() const;
    int GetCompletableRequestsCount() const;
    /// The numbers of their slots.
    std::vector<int> GetCompletableRequestsPos() const;

    /// Takes the goods, pays, and puts the next order into the slot. The reward flies from `optionalButton` and a
    /// leaderboard's score from `lbStart`, where there are such. Where it refuses, nothing has changed.
    bool TryCompleteRequest(RequestSlot& slot, const Node* optionalButton = nullptr, const Action& onSuccess = {},
                            const Action& onNotEnoughRes = {}, const Node* lbStart = nullptr);
    /// Takes the order off the board, and its slot waits. Whether the player may is up to the caller: `CanDecline`.
    void HandleRequestCancelled(const RequestState& requestState, RequestSlot& slot, bool byPlayer);
    void RemoveAdRequests(bool byPlayer);
    /// Offers to end the slot's wait for gems.
    void HandleSpeedupClick(RequestSlot& slot);

    // The gift for a run of orders

    /// None where no stage is meant for the player's level.
    const cfg::OrdersProgress* CurrentProgress() const;
    int CurrentProgressScore() const;
    const std::vector<ItemPileState>& CurrentProgressRewards() const;
    bool RewardReady() const;
    /// If it is ready: gives it, shows it in its box a moment later, and begins the next run.
    void GiveProgressReward();

    // The orders' leaderboard

    /// As it starts, some of the orders on the board come to count for it.
    void ConvertRequestsToLeaderboard();
    /// The order's grade; none unless delivering it scores now.
    static const cfg::LeaderboardRequestSettings* RequestHasLeaderboardScore(const RequestState& request);

private:
    void UpdateSlotsCount();
    void PruneAdRequests();
    void HandleLevelUp();
    void TryFillSlot(RequestSlot& slot);
    Own<RequestState> GetNew(const cfg::OrderSlot& slot);
    bool IsOrderLimitReached(const cfg::Order& order) const;
    void RecordOrderGenerated(const cfg::Order& order);
    void ShowSendAnimation();

    void ResumeProgress();
    void SetupProgress();
    void GetProgressReward();

    RequestManagerState* _state = nullptr;
};

}  // namespace game
