/*
 * Shows the hearts and the remaining time of a run, and follows their changes once `Watch` has
 * been called.
 */
#include "game/fair/tractor/TractorGauges.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/ui/text/Text.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/LocalizationHelper.h"
#include "game/fair/FairIcons.h"
#include "game/fair/tractor/TractorRun.h"
#include "game/interface/controls/bars/UIProgressBar.h"

namespace game::tractor {

COMPONENT(TractorGauges)

void TractorGauges::Watch(TractorRun& run) {
    run.HP.OnValueChange.Add(this, &TractorGauges::ShowHearts);
    // The total is asked for at each change, because fuel can raise it beyond that of the start.
    run.TimeLeft.OnValueChange.Add(this, [this, &run](int seconds) { ShowTime(seconds, run.TotalDuration()); });
    // Both values were set before anyone listened, so they are shown once by hand.
    ShowHearts(run.HP.Value());
    ShowTime(run.TimeLeft.Value(), run.TotalDuration());
}

void TractorGauges::ShowHearts(int hearts) {
    _heartsText->SetText(std::to_string(hearts));
    BumpUp(this, _heartsText->GetNode()->Parent());
}

void TractorGauges::ShowTime(int secondsLeft, int totalDuration) {
    // With a warning time of 5, the text shakes and sounds at each change from 5 seconds down,
    // until fuel lifts the time above 5 again.
    const bool isShort = secondsLeft <= _warningTime;
    const float seconds = static_cast<float>(secondsLeft);
    _timeText->SetText(LocalizationHelper::GetLocalizedTimeSimple(seconds));
    _timeText->SetStyle(isShort ? "number-short" : "number");
    _fuel->SetProgress(seconds, static_cast<float>(totalDuration), {.IgnoreCaption = true});
    if (!isShort)
        return;
    // Ends a shake that is still running, so that two never work on the same scale.
    FinishTweens(_timeText->GetNode());
    ShakeScale(this, _timeText->GetNode(), Vec3(0.5f), 0.3f);
    SoundEngine::PlaySound("minigames_Tractor_time_end_loop");
}

}  // namespace game::tractor
