#include "game/interface/SecondTap.h"

#include "engine/input/Input.h"
#include "engine/time/Clock.h"

namespace game {

void SecondTap::Follow(const UIOverlayBase* top) {
    _isSecond = IsUnderWay();
    if (Input::WentDown())
        _lastTap = Input::PointerPosition();
    if (std::exchange(_top, top) != top)
        _changedAt = Clock::Time();
}

bool SecondTap::IsUnderWay() const {
    if (Input::WentDown())
        return ComesTooSoon();
    // A drag is always meant: a practised player taps the bakery, and at once drags a loaf into its queue.
    const bool isDrag = glm::distance(Input::PointerPosition(), _lastTap) >= Input::DragThreshold();
    return _isSecond && !isDrag && (Input::IsHeld() || Input::WentUp());
}

bool SecondTap::ComesTooSoon() const {
    constexpr double DoubleTapSeconds = 0.5;
    const float fingertip = 4 * Input::DragThreshold();
    return _changedAt >= 0 && Clock::Time() - _changedAt < DoubleTapSeconds &&
           glm::distance(Input::PointerPosition(), _lastTap) < fingertip;
}

}  // namespace game
