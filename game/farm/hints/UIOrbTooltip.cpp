#include "game/farm/hints/UIOrbTooltip.h"

#include "engine/input/BodyCollider.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/text/Text.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/counters/CityRatingView.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/display/RoomWithinDisplay.h"
#include "game/interface/pointing/HighlightController.h"

namespace game {
namespace {

Ref<UIOrbTooltip> shownTooltip;

}  // namespace

COMPONENT(UIOrbTooltip)

void UIOrbTooltip::ShowTooltip(Node* target, const cfg::TooltipData* data, std::string_view title, int rating,
                               bool upgrade, Callback<> onUpgradeClick, Callback<> onLooksClick) {
    if (shownTooltip && shownTooltip->WorldTarget == target)
        return;
    ResetTooltip();
    shownTooltip = UIManager::instance->CreateOrb<UIOrbTooltip>(target);
    if (!shownTooltip)
        return;
    // Above the roof: the player has tapped the thing to look at it.
    if (const auto* shape = target->GetBelow<BodyCollider>())
        shownTooltip->_worldOffset.y = shape->Height();
    shownTooltip->SetContent(data, title, rating, upgrade, std::move(onUpgradeClick));
    shownTooltip->_looksButton->Show(static_cast<bool>(onLooksClick));
    shownTooltip->_onLooksClick = std::move(onLooksClick);
    shownTooltip->SetVisibility(true);
    shownTooltip->BringTargetBelow();
    shownTooltip->_tooltipDelayedCall = DelayedCall(shownTooltip, SoToolTipResetTime(), ResetTooltip);
}

UIOrbTooltip* UIOrbTooltip::Current() {
    return shownTooltip;
}

void UIOrbTooltip::ResetTooltip() {
    if (shownTooltip)
        shownTooltip->GetNode()->Destroy();
}

float UIOrbTooltip::SoToolTipResetTime() {
    return DB::UiSettings().TooltipAnimationTime * 2 + DB::UiSettings().TooltipAnimationDelay;
}

void UIOrbTooltip::Initialize() {
    UIWorldAttachable::Initialize();
    _upgradeButton->OnClick.Add(this, [this] { _onUpgradeClick(); });
    _looksButton->OnClick.Add(this, [this] {
        ResetTooltip();
        _onLooksClick();
    });
}

void UIOrbTooltip::UpdatePosition() {
    UIWorldAttachable::UpdatePosition();
    KeepWithinDisplay(*GetNode(), *_animationTransform);
}

/// The words keep clear of the display's buttons. Their tail would point at a neighbour if the thing stayed there.
void UIOrbTooltip::BringTargetBelow() {
    LayOutNow(GetNode());
    UpdatePosition();
    const auto above = WorldToScreenPosition(WorldTarget->Position() + _worldOffset);
    if (above && !FarmCamera::Instance->IsScrollToPosition())
        FarmCamera::Carry(*above, Vec2(GetNode()->LocalPosition()));
}

void UIOrbTooltip::SetContent(const cfg::TooltipData* data, std::string_view title, int rating, bool upgrade,
                              Callback<> onUpgradeClick) {
    SetOpacity(_animationTransform, 0);
    _onUpgradeClick = std::move(onUpgradeClick);
    _upgradeButton->Show(upgrade);
    _title->SetTerm(title);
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
