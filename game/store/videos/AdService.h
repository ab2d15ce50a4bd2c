#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "game/Game.h"

namespace game {

/// The advertiser, who has the videos and shows them over the game.
class AdService {
public:
    /// Tells how a video goes. Each video ends with either `Closed` or `Failed`. One that was watched to its end calls
    /// `Rewarded` before.
    struct Reports {
        Callback<> Rewarded;
        Callback<> Closed;
        Callback<std::string> Failed;
    };

    static AdService& Current();
    virtual ~AdService() = default;

    /// Opens the service for as long as `owner` lives. Before and after that it has no videos.
    virtual void Initialize(const Object& owner, const std::string& applicationKey) = 0;
    virtual void SetPaused(bool isPaused) = 0;
    virtual bool IsRewardedVideoAvailable() const = 0;
    /// Shows a video. None of the reports comes before this returns.
    virtual void ShowRewardedVideo(Reports reports) = 0;
};

}  // namespace game
