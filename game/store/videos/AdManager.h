#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/time/TimeUtils.h"

namespace game {

struct AdState;
struct ItemPileState;

/// Shows the videos that pay a reward, and holds them to their daily limits. One that is closed early, or fails, pays
/// and counts nothing.
class AdManager : public BaseManager<AdManager> {
public:
    void Initialize(PlayerState& state) override;

    bool IsRewardedAdAvailable() const;
    /// Both are negative where a limit was lowered.
    int OrderBoardAdRemain() const;
    int TruckAdRemain() const;
    /// Begins a new day of videos at this local time.
    void ResetAdLimit(DateTime resetDate);

    // As an order

    bool RequestAdInProgress() const { return _requestAdInProgress; }
    /// A video is ready, and today's limit allows another one.
    bool CanCreateAdRequest() const;
    /// A player who has removed one is offered no other that day.
    void RequestAdWasDeclined(bool byPlayer);
    /// Calls back when the video has paid, and gives the reward.
    void ShowRequestBoardAd(const std::vector<ItemPileState>& reward, Callback<> onRewarded);

    // For a truck on the road

    bool TruckAdInProgress() const { return _truckAdInProgress; }
    /// Of the last such video.
    int TruckIndex() const { return _truckIndex; }
    bool IsTruckAdAvailable() const;
    void ShowTruckAd(int truckIndex, Callback<> successCallback);

    // At the visiting truck, whose visits are the only limit

    bool EventAdInProgress() const { return _eventAdInProgress; }
    void ShowDirectorEventAd(Callback<> successCallback, Callback<> failureCallback = {});

private:
    /// What a video sets off; each may be empty.
    struct Outcomes {
        std::function<void()> Rewarded, ClosedAfterReward, Failed;
    };

    void CheckResetLimit();
    void ShowRewardedAd(AdSource source, bool& inProgress, Outcomes outcomes);
    void HandleRequestAdRewarded(const std::vector<ItemPileState>& reward);

    AdState* _state = nullptr;
    bool _requestAdInProgress = false;
    bool _truckAdInProgress = false;
    bool _eventAdInProgress = false;
    int _truckIndex = 0;
};

}  // namespace game
