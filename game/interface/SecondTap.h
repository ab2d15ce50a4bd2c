#pragma once

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

class UIOverlayBase;

/// Tells a double tap from two taps that are both meant. Where the first has opened or closed an overlay, the second
/// finds something else under the finger, which the player has not even seen: it must not buy or start that. Nor may a
/// busy finger answer what has just come by itself, wherever it taps.
class SecondTap {
public:
    /// Called in each frame, after the pointer's events, with the overlay that is on top.
    void Follow(const UIOverlayBase* top);
    /// What lies under the finger has changed, though no overlay has opened or closed.
    void NoteChange();
    /// Something has come by itself.
    void NoteSurprise();
    /// Whether the press that is under way, or ends in this frame, is only the second half of a double tap.
    bool IsUnderWay() const;
    /// Whether a press that begins now is the second half of a double tap for what has changed at this time.
    bool IsTooSoonFor(double change) const;

private:
    bool ComesTooSoon() const;

    const UIOverlayBase* _top = nullptr;  // only compared
    double _changedAt = -1;
    bool _isSurprise = false;
    Vec2 _lastTap{-1000};  // far from any place on the screen
    bool _isSecond = false;
};

}  // namespace game
