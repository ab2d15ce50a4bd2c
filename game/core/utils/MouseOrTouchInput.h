#pragma once

#include <algorithm>

#include "engine/input/Input.h"
#include "game/Game.h"

/// The fingers in this frame. The mouse is one while its button is held.
namespace game::MouseOrTouchInput {

/// Whether the first finger was lifted. A touch that was cancelled was not.
inline bool IsUp() {
    return !Input::Touches().empty() && Input::Touches().front().Phase == TouchPhase::Ended;
}

/// Whether any finger is down. It still counts in the frame in which it is lifted.
inline bool IsDown() {
    return !Input::Touches().empty();
}

inline bool IsNoTouches() {
    return !IsDown();
}

/// The first finger's place; without a finger, where the pointer was last.
inline Vec2 GetCursorPosition() {
    return Input::PointerPosition();
}

// Nothing calls these at present.

inline bool IsFirstDown() {
    return Input::WentDown();
}

inline bool IsFirstDownAny() {
    return std::ranges::count(Input::Touches(), TouchPhase::Began, &Touch::Phase) > 0;
}

inline bool IsUpAny() {
    return std::ranges::count(Input::Touches(), TouchPhase::Ended, &Touch::Phase) > 0;
}

}  // namespace game::MouseOrTouchInput
