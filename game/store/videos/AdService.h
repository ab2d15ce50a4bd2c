#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "game/Game.h"

namespace game {

/// The advertiser, who has the videos and shows them over the game.
class AdService {
public:
    /// How a video goes. It ends with either `Closed` or `Failed`; one that was watched to its end has paid before.
    struct Reports {
        Callback<> Rewarded;
        Callback<> Closed;
        Callback<std::string> Failed;
    };

    static AdService& Current();
    virtual ~AdService() = default;

    /// Until then, and once the owner has gone, it has no videos.
    virtual void Initialize(const Object& owner, const std::string& applicationKey) = 0;
    virtual void SetPaused(bool isPaused) = 0;
    virtual bool IsRewardedVideoAvailable() const = 0;
    /// No report comes before this returns.
    virtual void ShowRewardedVideo(Reports reports) = 0;
};

}  // namespace game
