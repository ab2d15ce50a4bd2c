#pragma once

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

class UIOverlayBase;

/// Tells a double tap from two taps that are both meant. Where the first has changed what lies under the finger, as by
/// opening or closing an overlay, the second finds something that the player has not even seen: it must not buy or
/// start that. Nor must a busy finger answer what has just come by itself, wherever it taps.
class SecondTap {
public:
    /// Called in each frame, after the pointer's events, with the overlay that is on top.
    void Follow(const UIOverlayBase* top);
    /// Something else has come to lie under the finger, though no overlay has opened or closed.
    void NoteChange();
    /// Something has come by itself.
    void NoteSurprise();
    /// Whether the press that is under way, or ends in this frame, was meant for what was there before.
    bool IsUnderWay() const;
    /// Whether a press that begins now is the second half of a double tap for something that came at that time.
    bool IsTooSoonFor(double coming) const;

private:
    const UIOverlayBase* _top = nullptr;  // only compared
    double _changedAt = -1;
    double _surprisedAt = -1;
    Vec2 _lastTap{-1000};  // far from any place on the screen
    bool _isSecond = false;
};

}  // namespace game
