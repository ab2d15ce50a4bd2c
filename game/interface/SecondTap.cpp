#include "game/interface/SecondTap.h"

#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "game/interface/overlays/UIOverlayBase.h"

namespace game {
namespace {

bool IsJustNow(double time) {
    constexpr double DoubleTapSeconds = 0.5;
    return time >= 0 && Clock::Time() - time < DoubleTapSeconds;
}

}  // namespace

void SecondTap::Follow(const UIOverlayBase* top) {
    _isSecond = IsUnderWay();
    if (Input::WentDown())
        _lastTap = Input::PointerPosition();
    if (std::exchange(_top, top) == top)
        return;
    NoteChange();
    // One that a closing popup uncovers has been there before.
    if (top && top->ComesUnasked && top->State() == OverlayState::Opening)
        NoteSurprise();
}

void SecondTap::NoteChange() {
    _changedAt = Clock::Time();
}

void SecondTap::NoteSurprise() {
    _surprisedAt = Clock::Time();
}

bool SecondTap::IsUnderWay() const {
    if (Input::WentDown())
        return IsJustNow(_surprisedAt) || IsTooSoonFor(_changedAt);
    // A drag is always meant: a practised player taps the bakery, and at once drags a loaf into its queue.
    const bool isDrag = glm::distance(Input::PointerPosition(), _lastTap) >= Input::DragThreshold();
    return _isSecond && !isDrag && (Input::IsHeld() || Input::WentUp());
}

bool SecondTap::IsTooSoonFor(double coming) const {
    const float fingertip = 4 * Input::DragThreshold();
    return IsJustNow(coming) && glm::distance(Input::PointerPosition(), _lastTap) < fingertip;
}

}  // namespace game
