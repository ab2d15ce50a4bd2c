/*
 * Shows a score against the step it leads to, at once or counted up over time. Show and CountTo
 * both pass through ShowScore, which keeps the visible figure in _score. A count starts from that
 * figure and keeps the current step, so call Show first to change either.
 */
#include "game/fair/windows/LadderStep.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Fair.h"
#include "game/core/texts/GroupDigits.h"
#include "game/fair/FairManager.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/player/state/FairState.h"

namespace game {

COMPONENT(LadderStep)

void LadderStep::ShowGame(std::string_view id) {
    Show(FairManager::instance->GetRewards(id), FairManager::instance->GetGameScore(id).Score);
}

void LadderStep::Show(const cfg::FairDaySettings* step, int score) {
    // A count still running would overwrite the new score.
    _count.Stop();
    _step = step;
    _giftIcon->SetPicture(step ? GetIconPath(*step->TokenType) : "Signs/done");
    _progressTokenCount->SetText(step ? GroupDigits(step->TokenCount) : "");
    ShowScore(static_cast<float>(score));
}

void LadderStep::CountTo(int score, float seconds) {
    _count.Stop();
    _count = Tween(this, _score, static_cast<float>(score), seconds, [this](float value) { ShowScore(value); });

    constexpr float SwellSeconds = 0.25f;
    Node* caption = _bar->GetNode()->GetBelow<Text>()->GetNode();
    TweenScale(this, caption, 1.5f, SwellSeconds);
    // Waits for the whole count: with 1 second, the caption grows until 0.25 and shrinks from 1 to
    // 1.25.
    TweenScale(this, caption, 1, SwellSeconds).Delay(seconds);
}

void LadderStep::ShowScore(float score) {
    // The tween passes fractions; rounding keeps the bar and the caption on whole points.
    _score = std::round(score);
    if (_step)
        return _bar->SetProgress(_score, static_cast<float>(_step->Score));
    _bar->SetValueOnMax(static_cast<int>(_score));
    _bar->SetCaption(GroupDigits(static_cast<int>(_score)));
}

}  // namespace game
