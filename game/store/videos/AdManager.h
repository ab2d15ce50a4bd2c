#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/time/TimeUtils.h"

namespace game {

struct AdState;
struct ItemPileState;

/// Shows the videos that pay a reward, and holds them to their daily limits. A video that fails or is closed early pays
/// nothing, and doesn't count.
class AdManager : public BaseManager<AdManager> {
public:
    void Initialize(PlayerState& state) override;

    bool IsRewardedAdAvailable() const;
    /// How many videos are left today. Negative if the limit was lowered during the day.
    int OrderBoardAdRemain() const;
    int TruckAdRemain() const;
    /// Begins a new day of videos. `resetDate` is local time.
    void ResetAdLimit(DateTime resetDate);

    // Videos that are offered as an order on the board

    /// Whether the board may offer another video today, and one is ready.
    bool CanCreateAdRequest() const;
    /// Notes that an order with a video was removed. If the player did that, there is no other such order that day.
    void RequestAdWasDeclined(bool byPlayer);
    /// Shows the video of an order. When it has paid, calls `onRewarded` and gives the reward.
    void ShowRequestBoardAd(const std::vector<ItemPileState>& reward, Callback<> onRewarded);

    // Videos that shorten a truck's way

    bool TruckAdInProgress() const { return _truckAdInProgress; }
    /// The truck for which the last video was shown.
    int TruckIndex() const { return _truckIndex; }
    bool IsTruckAdAvailable() const;
    void ShowTruckAd(int truckIndex, Callback<> successCallback);

    // Videos at the visiting truck, whose visits are the only limit

    bool EventAdInProgress() const { return _eventAdInProgress; }
    void ShowDirectorEventAd(Callback<> successCallback, Callback<> failureCallback = {});

    // Nothing calls this at present.

    bool RequestAdInProgress() const { return _requestAdInProgress; }

private:
    /// What is done when a video pays, closes or fails. Each may be empty.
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
