// Not used by the game yet.

#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "game/Game.h"

namespace engine {
class Image;
}

namespace game {

/// A prize that pops up over the farm: an icon, an animal, or a star that fills. The animator below it plays that, and
/// its clips call the three `Timeline` methods: "UI/Elements/RewardView".
class RewardUIView : public Component {
public:
    /// Called once, when the prize has reached its place.
    Callback<> OnAnimationCompleted;

    void Run();
    /// Shows an animal, and holds the camera until `Stop`.
    void RunAnimal(std::string_view picture);
    void RunStar(float from, float to);
    void Stop();

private:
    void Play(std::string_view trigger, float from, float to);
    void Update(float deltaTime) override;

    void TimelinePositionAchieved() { std::exchange(OnAnimationCompleted, {})(); }
    void TimelineStarShowed() { _animate = true; }
    void TimelineEnd() { Stop(); }

    Ref<Image> _iconImage;
    float _starTo = 1;
    bool _animate = false;

    BOOST_DESCRIBE_CLASS(RewardUIView, (Component), (), (),
                         (_iconImage, TimelinePositionAchieved, TimelineStarShowed, TimelineEnd))
};

}  // namespace game
