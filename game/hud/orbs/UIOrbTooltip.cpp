/*
 * Shows a label that rises and fades in, stays for a set time and sinks away again. SetContent
 * clears the previous run, fills in the parts and starts the sequence; Slide serves both
 * directions.
 */
#include "game/hud/orbs/UIOrbTooltip.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/hud/counters/CityRatingView.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/pointing/HighlightController.h"

namespace game {

COMPONENT(UIOrbTooltip)

void UIOrbTooltip::Initialize() {
    UIWorldAttachable::Initialize();
    // The callback is looked up at the click, so SetContent can replace it without adding another
    // handler.
    _upgradeButton->OnClick.Add(this, [this] { _onUpgradeClick(); });
}

void UIOrbTooltip::SetContent(const cfg::TooltipData* data, std::string_view title, int rating, bool upgrade,
                              Callback<> onUpgradeClick) {
    // Stops the earlier sequence, whose pending Hide would otherwise take the new content away too
    // soon.
    Reset();
    _onUpgradeClick = std::move(onUpgradeClick);
    _upgradeButton->Show(upgrade);
    _title->SetTerm(title);
    // Without data the level is 0, which keeps the lock hidden.
    const int level = data ? data->LevelReq : 0;
    _locked->SetActive(level > 0);
    _level->SetParameters({std::to_string(level)});
    _rating->ShowGain(rating);

    const cfg::UiSettings& settings = DB::UiSettings();
    TweenSequence(this)
        .Append(Slide(static_cast<float>(settings.TooltipAnimationDistance), 1))
        .AppendInterval(settings.TooltipAnimationDelay)
        .AppendCall([this] { Hide(); });
}

void UIOrbTooltip::Reset() {
    // Set anew for each content, so whoever wants the tooltip to stay must clear it after
    // SetContent.
    NeedHide = true;
    StopTweens(this);
    SetOpacity(_animationTransform, 0);
    _animationTransform->SetLocalPosition(Vec3(0));
}

void UIOrbTooltip::Hide() {
    if (NeedHide)
        Slide(0, 0);
}

RunningTween UIOrbTooltip::Slide(float height, float opacity) {
    const float seconds = DB::UiSettings().TooltipAnimationTime;
    return TweenSequence(this)
        .Append(TweenLocalPosition(this, _animationTransform, Coordinate::Y, height, seconds))
        .Join(Fade(this, _animationTransform, opacity, seconds));
}

}  // namespace game
