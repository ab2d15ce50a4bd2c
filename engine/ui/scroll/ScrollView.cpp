/*
 * Scrolls by shifting the content's anchored position, and reads the scroll amount back from the
 * rectangles, so that it is stored nowhere else. Drag, wheel, bar, glide and code all end in
 * MoveTo. A new drag, glide or SetScrolled first stops the movement before it. Each frame
 * LateUpdate derives the velocity from the drag, or lets Coast carry thrown content on, and Report
 * then updates the bar and tells listeners what changed.
 */
#include "engine/ui/scroll/ScrollView.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/scroll/ScrollBar.h"

namespace engine {

COMPONENT(ScrollView)

namespace {

/// Scrolling on moves the content left and up.
const Vec2 ContentDirection{-1, 1};

constexpr float RestingSpeed = 5;
/// Content that is slower than this looks still enough to be tapped on.
constexpr float SlidingSpeed = 120;
constexpr float Unnoticed = 0.05f;
constexpr float WheelSeconds = 0.15f;

/// Beyond its ends the content follows the finger less and less, and never by more than the view's length.
constexpr float Give = 0.55f;

// In a view of 400, a pull of 100 shows as 22000 / 455, about 48 units, and one of 200 as about
// 86.
float Stretched(float pulled, float viewLength) {
    return pulled * Give * viewLength / (std::abs(pulled) * Give + viewLength);
}

// The inverse of Stretched: about 48 units in a view of 400 give back a pull of 100. The lower
// bound of 1 keeps the divisor positive for content that is a whole view length or more beyond its
// end.
float PullFor(float stretched, float viewLength) {
    return stretched * viewLength / (Give * std::max(viewLength - std::abs(stretched), 1.0f));
}

/// A critically damped spring, solved exactly so that it behaves alike at every frame rate.
void SpringBack(float& beyond, float& velocity, float deltaTime) {
    constexpr float Stiffness = 16;
    // Both results need the old offset and the old speed, so the push is computed before either
    // changes.
    const float push = (velocity + Stiffness * beyond) * deltaTime, decay = std::exp(-Stiffness * deltaTime);
    beyond = (beyond + push) * decay;
    velocity = (velocity - Stiffness * push) * decay;
}

}  // namespace

Vec2 ScrollView::Scrolled() const {
    const Rect view = Viewport().Area(), content = Content().AreaIn(*_content->Parent());
    const Vec2 spare = glm::max(view.Size() - content.Size(), 0.0f), pivot = Content().Pivot();
    // Spare room is added by pivot so that small content at rest reads 0: 300 wide in a view of
    // 400 with pivot 0.5, it starts 50 in, and -50 + 100 * 0.5 = 0.
    return {view.Min.x - content.Min.x + spare.x * pivot.x, content.Max.y - view.Max.y + spare.y * (1 - pivot.y)};
}

Vec2 ScrollView::Range() const {
    const Vec2 range = Content().AreaIn(*_content->Parent()).Size() - Viewport().Size();
    // Rounding in the layout can leave a sliver of overflow, which must not count as range or the
    // bar would appear for it.
    return {range.x > Unnoticed ? range.x : 0, range.y > Unnoticed ? range.y : 0};
}

bool ScrollView::CanFollow(Vec2 stroke) const {
    const Vec2 step = Viewport().ToPixels().Inverse().Direction(stroke) * ContentDirection;
    // What is left towards the end that the stroke heads for; less than one unit counts as having
    // arrived.
    const Vec2 rest = step[MainAxis()] > 0 ? Range() - Scrolled() : Scrolled();
    return rest[MainAxis()] >= 1;
}

Vec2 ScrollView::NormalizedPosition() const {
    // The lower bound avoids a division by zero. Without range the scrolled amount is 0, which
    // gives 0 across and 1 upwards.
    const Vec2 scrolled = WithinRange(Scrolled()), range = glm::max(Range(), Unnoticed);
    return {scrolled.x / range.x, 1 - scrolled.y / range.y};
}

void ScrollView::SetScrolled(Vec2 scrolled) {
    // The layout comes first because the range that limits the target depends on the content's
    // current size.
    PlaceNow(_content);
    StopMovement();
    MoveTo(WithinRange(scrolled));
    Report();
}

void ScrollView::SetNormalizedPosition(Vec2 position) {
    PlaceNow(_content);
    // The range is multiplied here, before SetScrolled does its own layout, so it has to be up to
    // date already.
    SetScrolled(Vec2(position.x, 1 - position.y) * Range());
}

RunningTween ScrollView::GlideTo(Vec2 scrolled, float seconds) {
    PlaceNow(_content);
    StopMovement();
    // Kept for OnWheel, which adds further notches to where the glide is going.
    _glideTarget = WithinRange(scrolled);
    return _glide = Tween(this, Scrolled(), _glideTarget, seconds, [this](Vec2 now) {
               MoveTo(now);
               Report();
           });
}

bool ScrollView::BringIntoView(Node* element, Vec2 margin, float seconds) {
    if (!element)
        return false;
    PlaceNow(element);
    const Rect view = Viewport().Area(), area = RectFrame::Of(element).AreaIn(*_content->Parent());
    const Vec2 toStart(area.Min.x - view.Min.x, view.Max.y - area.Max.y);
    // These are the steps that would align the starts and the ends. An element 50 high that begins
    // 380 below the top of a view of 400 has 380 and 30; with a margin of 10 the step is 40.
    const Vec2 toEnd = toStart + area.Size() - view.Size();
    // Of an element that is larger than the view, the start is shown.
    const Vec2 step = glm::min(glm::max(toEnd + margin, 0.0f), toStart - margin) * Vec2(ScrollsX, ScrollsY);
    const Vec2 target = WithinRange(Scrolled() + step);
    // Both sides are clamped, so that content stretched beyond its end does not count as a needed
    // scroll.
    if (glm::distance(target, WithinRange(Scrolled())) < Unnoticed)
        return false;
    if (seconds > 0)
        GlideTo(target, seconds);
    else
        SetScrolled(target);
    return true;
}

Vec2 ScrollView::ScrolledToCenter(Node* element) const {
    PlaceNow(element);
    const Vec2 center = RectFrame::Of(element).AreaIn(*_content->Parent()).Center();
    // The result is not limited to the range: for entries near an end it can lie beyond what the
    // view will scroll to.
    return Scrolled() + (Viewport().Area().Center() - center) * ContentDirection;
}

void ScrollView::StopMovement() {
    _velocity = Vec2(0);
    _glide.Stop();
}

void ScrollView::Created() {
    // That there is no content is in the log already. An empty view lets the rest of the window work.
    if (!_content)
        _content = Node::Create("_content", GetNode());
    _content->Parent()->GetOrAdd<ClipArea>();
    HitArea::EnsureOn(GetNode());
    if (_bar)
        _bar->OnMoved.Add(this, &ScrollView::FollowBar);
    // The view follows after the layout, so that one that opens, or whose content has grown, is right in the frame that
    // shows it.
    OnAfterLayout().Add(this, [this] {
        if (IsRunning() && _content)
            Report();
    });
}

void ScrollView::Disabled() {
    _velocity = Vec2(0);
    _glide.Finish();
    // A drag cut short by disabling still raises OnDragEnded, so listeners that reacted to its
    // start also get its end.
    EndDrag();
}

void ScrollView::LateUpdate(float deltaTime) {
    if (!_content || deltaTime <= 0)
        return;

    // Several drag events may fall into one frame; their sum is used once and cleared. A finger
    // held still adds 0, so the velocity fades before release and the content is not thrown.
    const Vec2 dragged = std::exchange(_draggedThisFrame, Vec2(0));
    if (IsDragged())
        _velocity = Inertia ? glm::mix(_velocity, dragged / deltaTime, SharePerFrame(0.35f, deltaTime)) : Vec2(0);
    else if (!IsGliding())
        Coast(deltaTime);
    Report();
}

bool ScrollView::CatchesPress(const PointerEvent& event) {
    if (IsDragged())
        return false;
    // Taking the velocity halts the content on any press, even one that is then not caught. A
    // press on the bar is let through to it.
    const bool wasSliding = glm::length(std::exchange(_velocity, Vec2(0))) > SlidingSpeed;
    return wasSliding && !(_bar && event.Pressed.Target->IsWithin(_bar->GetNode()));
}

bool ScrollView::WantsDrag(const PointerEvent& event) const {
    if (!ObeysPlayer() || IsDragged() || !(ScrollsX || ScrollsY))
        return false;
    const Vec2 way = glm::abs(Viewport().ToPixels().Inverse().Direction(event.Position - event.PressPosition));
    // A stroke mostly along an axis that does not scroll is taken only when no drag handler
    // further up could have it.
    return Scrolls(way.x > way.y ? Horizontal : Vertical) || !NearestHandler<DragHandler>(GetNode()->Parent());
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    StopMovement();
    // The drag belongs to this finger; OnDrag and OnEndDrag ignore others until it is cleared.
    _finger = event.Finger;
    OnDragStarted.Raise();
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (_finger != event.Finger || !ObeysPlayer())
        return;
    const Vec2 step = Viewport().ToPixels().Inverse().Direction(event.Delta) * ContentDirection;
    const Vec2 before = Scrolled(), range = Range(), viewSize = glm::max(Viewport().Size(), 1.0f);
    Vec2 after;
    for (const int axis : {Horizontal, Vertical}) {
        const auto inRange = [&](float scrolled) { return std::clamp(scrolled, 0.0f, range[axis]); };
        const float start = inRange(before[axis]);
        // Stretched content is first turned back into its full pull, so that the resistance
        // applies to the whole and not anew to each event. In a view of 400, content 48 beyond its
        // end that is pulled 100 further goes to about 86.
        const float pulled = start + PullFor(before[axis] - start, viewSize[axis]) + step[axis];
        after[axis] = inRange(pulled) + (Elastic ? Stretched(pulled - inRange(pulled), viewSize[axis]) : 0);
    }
    MoveTo(after);
    // Measured after the move, so that resistance and locked axes do not enter the velocity.
    _draggedThisFrame += Scrolled() - before;
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (_finger != event.Finger)
        return;
    if (event.IsCancelled)
        _velocity = Vec2(0);
    EndDrag();
}

void ScrollView::OnWheel(const PointerEvent& event) {
    if (!ObeysPlayer() || IsDragged() || WheelStep == 0)
        return;
    Vec2 target = IsGliding() ? _glideTarget : Scrolled();
    // Counting from the glide's target lets notches add up: two quick ones of -1 from 0 aim at 280
    // with a step of 140. The target is already clamped, so notches past an end do not pile up.
    target[MainAxis()] -= event.Wheel * WheelStep;
    GlideTo(target, WheelSeconds);
}

bool ScrollView::ObeysPlayer() const {
    return DragEnabled && IsRunning() && _content && CanvasGroup::LetsClick(*GetNode());
}

Vec2 ScrollView::WithinRange(Vec2 scrolled) const {
    // "Entry 0 of 0" is no number, and the content would never come back from there.
    return glm::clamp(glm::mix(scrolled, Vec2(0), glm::isnan(scrolled)), Vec2(0), Range());
}

void ScrollView::MoveTo(Vec2 scrolled) {
    // Moving by the difference works whatever the anchors are, and the factor holds an axis that
    // does not scroll in place.
    const Vec2 step = (scrolled - Scrolled()) * Vec2(ScrollsX, ScrollsY);
    Content().SetAnchoredPosition(Content().AnchoredPosition() + step * ContentDirection);
}

void ScrollView::Coast(float deltaTime) {
    const Vec2 before = Scrolled(), nearest = WithinRange(before);
    Vec2 beyond = before - nearest;
    for (const int axis : {Horizontal, Vertical}) {
        if (Elastic && std::abs(beyond[axis]) > Unnoticed) {
            SpringBack(beyond[axis], _velocity[axis], deltaTime);
            continue;
        }
        // The power makes the slowing independent of the frame rate: two steps of half a second
        // keep about 0.367 each, together 0.135.
        _velocity[axis] *= std::pow(SpeedKept, deltaTime);
        if (std::abs(_velocity[axis]) < RestingSpeed || !Scrolls(axis))
            _velocity[axis] = 0;
        // This replaces an unnoticeable overshoot, so that content nearly back at its end lands
        // exactly on it.
        beyond[axis] = _velocity[axis] * deltaTime;
    }
    Vec2 after = nearest + beyond;
    if (!Elastic) {
        // Without elasticity an axis that ran into its end loses its speed, while the other keeps
        // moving.
        _velocity *= Vec2(glm::equal(after, WithinRange(after)));
        after = WithinRange(after);
    }
    MoveTo(after);
}

void ScrollView::EndDrag() {
    // The finger is cleared before the event, so listeners see IsDragged as false, and a second
    // call raises nothing.
    if (std::exchange(_finger, std::nullopt))
        OnDragEnded.Raise();
}

void ScrollView::FollowBar(float position) {
    if (!ObeysPlayer())
        return;
    Vec2 scrolled = Scrolled();
    scrolled[MainAxis()] = position * Range()[MainAxis()];
    SetScrolled(scrolled);
}

void ScrollView::Report() {
    const Vec2 scrolled = Scrolled(), range = Range(), size = Viewport().Size();
    if (_bar) {
        const int axis = MainAxis();
        _bar->GetNode()->SetActive(range[axis] > 0);
        // A view of 400 with a range of 1200 shows 400 / 1600, a quarter of its content.
        if (range[axis] > 0)
            _bar->Show(scrolled[axis] / range[axis], size[axis] / (size[axis] + range[axis]));
    }
    // The comparison is with the last report, not the last frame, so slow drift adds up until it
    // is reported.
    if (glm::distance(scrolled, _reportedScrolled) < Unnoticed && range == _reportedRange && size == _reportedSize)
        return;
    // The new state is stored before listeners run, so one that scrolls the view in response is
    // compared with it.
    _reportedRange = range;
    _reportedSize = size;
    OnScrolled.Raise(scrolled - std::exchange(_reportedScrolled, scrolled));
}

}  // namespace engine
