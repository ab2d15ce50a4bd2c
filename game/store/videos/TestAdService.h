#pragma once

#include "game/store/videos/AdService.h"

namespace engine {
class ClipPlayer;
}

namespace game {

/// Stands in for an advertiser. Its one video is the template "UI/Store/TestVideo".
class TestAdService : public AdService {
public:
    enum class Mood {
        Plays,
        HasNothing,
        Fails,
        Stalls,  ///< the picture stands still until the player closes it
    };
    static inline Mood CurrentMood = Mood::Plays;

    void Initialize(const Object& owner, const std::string& /*applicationKey*/) override { _owner = &owner; }
    void SetPaused(bool isPaused) override;
    bool IsRewardedVideoAvailable() const override { return _owner && CurrentMood != Mood::HasNothing; }
    void ShowRewardedVideo(Reports reports) override;

private:
    Ref<const Object> _owner;
    Ref<ClipPlayer> _video;
};

}  // namespace game
