#pragma once

#include "engine/motion/Tween.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// The button of the heads-up display that opens the board. It counts the board's time down, and points fly to it.
class LeaderboardButton : public UIButton {
public:
    Image* LeaderboarScoreIcon() const;
    /// Shows that points have arrived.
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

/// Shows how much time the board has left. For a board without a time limit, it hides the panel.
void ShowLeaderboardTime(Node& panel, Text& label);

}  // namespace game
