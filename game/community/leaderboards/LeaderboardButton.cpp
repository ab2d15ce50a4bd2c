#include "game/community/leaderboards/LeaderboardButton.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/community/LeaderboardManager.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeUtils.h"

namespace game {

COMPONENT(LeaderboardButton);

void LeaderboardButton::Initialize() {
    UIButton::Initialize();
    EventAggregator::instance->OnSecondTick.Add(this, &LeaderboardButton::UpdateTimer);
}

void LeaderboardButton::Enabled() {
    UIButton::Enabled();
    UpdateTimer();
}

void LeaderboardButton::UpdateTimer() {
    if (IsVisible())
        ShowLeaderboardTime(*_timerPanel, *_timer);
}

Image* LeaderboardButton::LeaderboarScoreIcon() const {
    return _scoreIcon;
}

void LeaderboardButton::Pulse() {
    if (!_pulse.IsRunning())
        _pulse = PunchScale(this, _scoreIcon->GetNode(), Vec3(0.1f), 0.5f, 1);
}

void ShowLeaderboardTime(Node& panel, Text& label) {
    const std::optional<float> left = LeaderboardManager::instance->TimeLeft();
    panel.SetActive(left.has_value());
    if (left)
        label.SetText(TimeUtils::GetTimeCaption(std::max(*left, 0.0f)));
}

}  // namespace game
