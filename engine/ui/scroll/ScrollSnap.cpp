/*
 * Glides a scroll view to the entry nearest its middle once thrown content has slowed. The end of
 * a drag arms it, LateUpdate waits for the speed to fall, and SnapTo disarms it and starts the
 * glide. The wheel skips the wait. Entries are compared by the scroll amount that would centre
 * them.
 */
#include "engine/ui/scroll/ScrollSnap.h"

#include <limits>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"

namespace engine {

COMPONENT(ScrollSnap)

Node* ScrollSnap::Nearest() const {
    return NearestTo(_view->Scrolled()[_view->MainAxis()], 0);
}

RunningTween ScrollSnap::SnapTo(Node* entry, bool animated) {
    _isArmed = false;
    _target = entry;
    const Vec2 scrolled = entry ? _view->ScrolledToCenter(entry) : _view->Scrolled();
    if (entry)
        OnSnapping.Raise(*entry);
    if (!animated)
        _view->SetScrolled(scrolled);
    return _view->GlideTo(scrolled, animated ? SnapSeconds : 0);
}

void ScrollSnap::Created() {
    _view = GetNode()->Get<ScrollView>();
    if (!_view)
        throw ContentError("Snapping needs a scroll view on its node");
    _view->WheelStep = 0;
    // The view also ends a drag when it is disabled, which must not arm the snap.
    _view->OnDragEnded.Add(this, [this] { _isArmed = IsRunning(); });
}

void ScrollSnap::LateUpdate(float /*deltaTime*/) {
    if (!_isArmed)
        return;
    if (_view->IsDragged() || _view->IsGliding())
        _isArmed = false;
    else if (std::abs(_view->Velocity()[_view->MainAxis()]) < SnapSpeed)
        SnapTo(Nearest());
}

void ScrollSnap::OnWheel(const PointerEvent& event) {
    if (!_view->DragEnabled || _view->IsDragged() || !CanvasGroup::LetsClick(*GetNode()))
        return;
    // During a glide the step counts from its target, so that quick notches each advance one
    // entry.
    Node* from = _view->IsGliding() && _target ? _target.Get() : Nearest();
    if (Node* next = from ? NearestTo(PlaceOf(from), -glm::sign(event.Wheel)) : nullptr)
        SnapTo(next);
}

Node* ScrollSnap::NearestTo(float place, float side) const {
    Node* nearest = nullptr;
    float least = std::numeric_limits<float>::infinity();
    for (Node* entry : _view->Content().GetNode()->Children()) {
        if (!entry->IsActive() || RectFrame::Of(entry).IgnoresLayout())
            continue;
        const float way = PlaceOf(entry) - place;
        // The least way of 1 leaves out the starting entry: from 100, with side 1 and entries at
        // 0, 100 and 200, only 200 qualifies.
        if (std::abs(way) <= least && (side == 0 || way * side >= 1)) {
            least = std::abs(way);
            nearest = entry;
        }
    }
    return nearest;
}

}  // namespace engine
