#pragma once

#include "game/economy/rewards/UIWindowReward.h"

namespace engine {
class Text;
}

namespace game {

/// Celebrates a new level with a fanfare and two neighbours who come to cheer. It waits behind all other windows, and
/// takes no clicks while it comes or goes.
class UIWindowLevelUp : public UIWindowReward {
public:
    int Priority() const override { return PriorityLow; }
    WindowLoadType LoadType() const override { return WindowLoadType::WarmUp; }
    /// Sets the number in the star. `SetContent` sets it to the player's level, so call this later.
    void SetLevel(int level);
    void SetContent(const RewardObject& reward) override;
    /// Plays the leave-taking, then closes the window.
    void Close() override;
    void HandleDeactivationStarted() override;

private:
    void Opened() override;
    bool NeedToPlayRewardSound() const override { return false; }
    void AnimateLevelup();
    void SlideCharacters(bool isInward, float seconds);
    void Punch(float delay);
    void SetClickable(bool isClickable);

    Ref<Node> _animationBack;
    Ref<CanvasGroup> _animationCanvas;
    Ref<Text> _levelCaption;
    /// The neighbours who come to cheer. Each stands on a node at its destination, and waits `_characterWay` units
    /// outside.
    std::vector<Ref<Node>> _characters;
    float _characterWay = 0;
    float _animationScale = 0.85f;
    bool _isLeaving = false;

    BOOST_DESCRIBE_CLASS(UIWindowLevelUp, (UIWindowReward), (), (),
                         (_animationBack, _animationCanvas, _levelCaption, _characters, _characterWay, _animationScale))
};

}  // namespace game
