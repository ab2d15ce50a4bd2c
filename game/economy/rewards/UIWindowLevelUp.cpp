#include "game/economy/rewards/UIWindowLevelUp.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/LevelManager.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/rewards/UIRewardResourceItem.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {
namespace {

float Beat() {
    return DB::UiSettings().WindowAnimationTime;
}

}  // namespace

COMPONENT(UIWindowLevelUp)

void UIWindowLevelUp::SetContent(const RewardObject& reward) {
    UIWindowReward::SetContent(reward);
    SetLevel(LevelManager::instance->CurrentLevel());
}

void UIWindowLevelUp::SetLevel(int level) {
    _levelCaption->SetText(std::to_string(level));
}

void UIWindowLevelUp::Opened() {
    UIWindowReward::Opened();
    SoundEngine::PlaySound("level_up_fanfare");
    _isLeaving = false;
    _animationCanvas->Opacity = 0;
    SetClickable(false);
    SlideCharacters(false, 0);
    DelayedCall(WhileOpen(), Beat() * 0.95f, [this] { AnimateLevelup(); });
}

void UIWindowLevelUp::AnimateLevelup() {
    if (_isLeaving)
        return;
    SlideCharacters(true, Beat());
    Punch(0.1f);
    PopInCards(0.1f);
    Fade(WhileOpen(), _animationCanvas->GetNode(), 1, Beat() * 0.85f * _animationScale).OnComplete([this] {
        SetClickable(!_isLeaving);
    });
}

void UIWindowLevelUp::Close() {
    if (!IsShowing())
        return UIWindowReward::Close();
    if (std::exchange(_isLeaving, true))
        return;
    SetClickable(false);
    SlideCharacters(false, Beat());
    Punch(Beat() * 0.3f);
    Fade(WhileOpen(), _animationCanvas->GetNode(), 0, Beat() * _animationScale)
        .Delay(Beat() * 0.3f + 0.1f)
        .OnComplete([this] { UIWindowReward::Close(); });
}

void UIWindowLevelUp::HandleDeactivationStarted() {
    UIWindowReward::HandleDeactivationStarted();
    EventAggregator::instance->HandleLevelUpWindowClosed();
}

void UIWindowLevelUp::SlideCharacters(bool isInward, float seconds) {
    for (Node* character : _characters) {
        const float outside = std::copysign(_characterWay, character->Parent()->LocalPosition().x);
        StopTweens(character);
        TweenLocalPosition(this, character, Coordinate::X, isInward ? 0 : outside, seconds);
    }
}

void UIWindowLevelUp::Punch(float delay) {
    FinishTweens(_animationBack);
    PunchScale(this, _animationBack, Vec3(0.07f), _animationScale * 0.45f, 1, 0.05f).Delay(delay);
}

void UIWindowLevelUp::SetClickable(bool isClickable) {
    _animationCanvas->TakesClicks = isClickable;
}

}  // namespace game
