#include "game/interface/SecondTap.h"

#include "engine/input/Input.h"
#include "engine/time/Clock.h"

namespace game {

void SecondTap::Follow(const UIOverlayBase* top) {
    if (Input::WentDown()) {
        _isSecond = ComesTooSoon();
        if (!_isSecond)
            _lastTap = Input::PointerPosition();
    }
    if (std::exchange(_top, top) != top)
        _changedAt = Clock::Time();
}

bool SecondTap::IsUnderWay() const {
    return Input::WentDown() ? ComesTooSoon() : _isSecond && (Input::IsHeld() || Input::WentUp());
}

bool SecondTap::ComesTooSoon() const {
    constexpr double DoubleTapSeconds = 0.5;
    const float fingertip = 4 * Input::DragThreshold();
    return _changedAt >= 0 && Clock::Time() - _changedAt < DoubleTapSeconds &&
           glm::distance(Input::PointerPosition(), _lastTap) < fingertip;
}

}  // namespace game
