/*
 * Shows a tooltip beside a view, animates it if a subclass asks for that, and hides it on a press
 * elsewhere. `Show` and `Hide` both pass through `SetVisibility`, which sets when presses begin to
 * count and picks an instant change or `Play`. `_listensFrom` holds a time only while the tooltip
 * is meant to be open, so it is already empty while the tooltip shrinks.
 */
#include "game/interface/tooltips/UITooltipBase.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/motion/NodeTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectFrame.h"
#include "game/interface/Fades.h"
#include "game/interface/overlays/MissclickHelper.h"

namespace game {
namespace {

/// How long a new tooltip ignores presses beside it: the one that shows it would hide it again.
constexpr float DeafSeconds = 0.2f;

}  // namespace

void UITooltipBase::Show(UIBase* view) {
    SetVisibility(true);
    // Hiding clears the source, so a tooltip reopened for the same view is placed again.
    if (std::exchange(_lastPopupSource, view) != view)
        UpdatePosition();
}

void UITooltipBase::SetVisibility(bool value) {
    // False during shrinking, though the node is still visible. Showing it then starts the growth,
    // while a second hiding doesn't restart the motion.
    const bool wasShowing = _listensFrom && IsVisible();
    _listensFrom = value ? std::optional(Clock::Time() + DeafSeconds) : std::nullopt;
    if (!value)
        _lastPopupSource = nullptr;
    if (const std::optional<Pop> pop = GetPop(value); !pop)
        Show(value);
    else if (value != wasShowing)
        Play(*pop, value);
}

void UITooltipBase::Play(const Pop& pop, bool showing) {
    Node* body = _bubble ? _bubble->GetNode() : GetNode();
    CanvasGroup* group = GetNode()->GetOrAdd<CanvasGroup>();
    _animSequence.Stop();
    // Only a hidden tooltip is set to the starting size. One caught while shrinking grows on from
    // the size it has.
    if (!IsVisible()) {
        body->SetLocalScale(Vec3(pop.Scale));
        group->Opacity = pop.Opacity;
    }
    group->BlocksPointer = showing;
    // Needed for hiding as well: the node stays visible while it shrinks, and the completion below
    // hides it.
    Show(true);
    _animSequence = TweenSequence(this)
                        .Append(TweenScale(this, body, showing ? 1 : pop.Scale, pop.ScaleSeconds))
                        .Join(Fade(this, GetNode(), showing ? 1 : pop.Opacity, pop.FadeSeconds))
                        .OnComplete([this, showing] { Show(showing); });
}

void UITooltipBase::Update(float deltaTime) {
    if (_listensFrom && Clock::Time() >= *_listensFrom)
        ListenMissclicks(deltaTime);
}

/// A tooltip goes with its window, so that it isn't there at the next opening.
void UITooltipBase::Disabled() {
    UIBase::Disabled();
    _lastPopupSource = nullptr;
    _listensFrom.reset();
    // A sequence that was still growing would end by showing the tooltip again.
    _animSequence.Stop();
    Show(false);
}

void UITooltipBase::ListenMissclicks(float /*deltaTime*/) {
    if (!IgnoreMissclicks && IsPressedBeside(IgnoreSelfClick ? _selfHitRect.Get() : nullptr))
        Hide();
}

bool UITooltipBase::IsPressedBeside(const Node* area) {
    const auto isWithin = [area](const Node* hit) { return area && hit->IsWithin(area); };
    // Without an area no hit is within it, so every new press counts as beside. So does a press
    // that hits nothing.
    return Input::WentDown() && std::ranges::none_of(MissclickHelper::GetHits(), isWithin);
}

void UITooltipBase::UpdatePosition() {
    if (_lastPopupSource)
        PointAt(*_lastPopupSource->GetNode());
}

void UITooltipBase::PointAt(const Node& target, float share, bool above) {
    const Node& space = *GetNode()->Parent();
    const RectFrame* frame = RectFrame::Find(&target);
    const Vec2 point(space.ToLocal(target.Position()));
    // A target without a frame counts as a point, which makes the bubble's distance 0.
    const Rect area = frame ? frame->AreaIn(space) : Rect{point, point};
    RectFrame::Of(this);  // a new one takes the place for an offset from its anchors, and would move the first tooltip
    GetNode()->SetLocalPosition(Vec3(area.Center(), 0));
    // Measured from the target's middle: with a height of 100, a share of 1 gives 50, so the tail
    // ends at its edge, and 0.5 gives 25, inside it.
    if (_bubble)
        _bubble->Stand(area.Size().y / 2 * share, above);
}

void UIItemPopup::UpdatePosition() {
    // The view's own anchor comes first; a view without one is pointed at itself.
    const auto* cell = Source() ? Source()->GetNode()->Get<PopupAnchored>() : nullptr;
    if (cell && cell->PopupAnchor())
        PointAt(*cell->PopupAnchor());
    else
        UITooltipBase::UpdatePosition();
}

void UIClickableTooltip::OnPointerClick(const PointerEvent& /*event*/) {
    if (MayClick(*GetNode()))
        OnClick.Raise();
}

}  // namespace game
