#include "game/interface/SecondTap.h"

#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "game/interface/overlays/UIOverlayBase.h"

namespace game {
namespace {

constexpr double DoubleTapSeconds = 0.5;

}  // namespace

void SecondTap::Follow(const UIOverlayBase* top) {
    _isSecond = IsUnderWay();
    if (Input::WentDown())
        _lastTap = Input::PointerPosition();
    if (std::exchange(_top, top) == top)
        return;
    if (top && top->State() == OverlayState::Opening && !top->AnswersTap)
        NoteSurprise();
    else
        NoteChange();
}

void SecondTap::NoteChange() {
    _changedAt = Clock::Time();
    _isSurprise = false;
}

void SecondTap::NoteSurprise() {
    _changedAt = Clock::Time();
    _isSurprise = true;
}

bool SecondTap::IsUnderWay() const {
    if (Input::WentDown())
        return ComesTooSoon();
    // A drag is always meant: a practised player taps the bakery, and at once drags a loaf into its queue.
    const bool isDrag = glm::distance(Input::PointerPosition(), _lastTap) >= Input::DragThreshold();
    return _isSecond && !isDrag && (Input::IsHeld() || Input::WentUp());
}

bool SecondTap::ComesTooSoon() const {
    return (_isSurprise && Clock::Time() - _changedAt < DoubleTapSeconds) || IsTooSoonFor(_changedAt);
}

bool SecondTap::IsTooSoonFor(double change) const {
    const float fingertip = 4 * Input::DragThreshold();
    return change >= 0 && Clock::Time() - change < DoubleTapSeconds &&
           glm::distance(Input::PointerPosition(), _lastTap) < fingertip;
}

}  // namespace game
