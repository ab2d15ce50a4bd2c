#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

struct ItemPileState;
struct RequestSlot;

/// Shows the videos that pay a reward.
class AdManager : public BaseManager<AdManager> {
public:
    bool IsRewardedAdAvailable() const {
        NotYet("store: is a video ready");
        return false;
    }
    bool CanCreateAdRequest() const {
        NotYet("store: may the board offer a video as an order");
        return false;
    }
    void RequestAdWasDeclined(bool /*byPlayer*/) { NotYet("store: note that a video's order was declined"); }
    /// For a video that was watched to its end, gives the reward and fills the slot anew.
    void ShowRequestBoardAd(const std::vector<ItemPileState>& /*reward*/, RequestSlot& /*slot*/) {
        NotYet("store: show an order's video");
    }
    bool IsTruckAdAvailable() const {
        NotYet("store: may a video for a truck be watched now");
        return false;
    }
    /// The callback comes only for a video that was watched to its end.
    void ShowTruckAd(int /*truckIndex*/, Callback<> /*successCallback*/) { NotYet("store: show a truck's video"); }
};

}  // namespace game
