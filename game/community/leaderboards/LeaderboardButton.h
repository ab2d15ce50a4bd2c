#pragma once

#include "engine/motion/Tween.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// The display's way to the board. It counts the time down, and points fly to it.
class LeaderboardButton : public UIButton {
public:
    Image* LeaderboarScoreIcon() const;
    /// Points have arrived.
    void Pulse();

private:
    void Initialize() override;
    void Enabled() override;
    void UpdateTimer();

    Ref<Image> _scoreIcon;
    Ref<Node> _timerPanel;
    Ref<Text> _timer;
    RunningTween _pulse;

    BOOST_DESCRIBE_CLASS(LeaderboardButton, (UIButton), (), (), (_scoreIcon, _timerPanel, _timer))
};

/// Shows the time that the board has left, or hides the panel for one without a limit.
void ShowLeaderboardTime(Node& panel, Text& label);

}  // namespace game
