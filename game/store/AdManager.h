#pragma once

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Shows the videos that pay a reward.
class AdManager : public BaseManager<AdManager> {
public:
    bool IsRewardedAdAvailable() const {
        NotYet("store: is a video ready");
        return false;
    }
    bool IsTruckAdAvailable() const {
        NotYet("store: may a video for a truck be watched now");
        return false;
    }
    /// The callback comes only for a video that was watched to its end.
    void ShowTruckAd(int /*truckIndex*/, Callback<> /*successCallback*/) { NotYet("store: show a truck's video"); }
};

}  // namespace game
