#pragma once

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

class UIOverlayBase;

/// Tells a double tap from two taps that are both meant. Where the first has opened or closed an overlay, the second
/// finds something else under the finger, which the player has not even seen: it must not buy or start that.
class SecondTap {
public:
    /// Called in each frame, after the pointer's events, with the overlay that is on top.
    void Follow(const UIOverlayBase* top);
    /// Whether the press that is under way, or ends in this frame, is only the second half of a double tap.
    bool IsUnderWay() const;

private:
    bool ComesTooSoon() const;

    const UIOverlayBase* _top = nullptr;  // only compared
    double _changedAt = -1;
    Vec2 _lastTap{-1};
    bool _isSecond = false;
};

}  // namespace game
