#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/core/Math.h"

namespace engine {

/// `Began` and `Ended` (or `Cancelled`) last exactly one frame each, however short the touch.
enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

/// A finger on the screen. The mouse counts as one while its left button is held.
struct Touch {
    int Id = 0;
    TouchPhase Phase = TouchPhase::Began;
    Vec2 Position;
    Vec2 Delta;  ///< since the frame before

    bool IsDown() const { return Phase != TouchPhase::Ended && Phase != TouchPhase::Cancelled; }
};

/// What the player does, as it stands for one whole frame.
namespace Input {

/// The fingers on the screen, in the order in which they came down, with those that were lifted in this frame.
std::span<const Touch> Touches();
/// Where the pointer is: at the first finger, or else where the mouse or the last finger was.
Vec2 PointerPosition();
/// Whether the pointer is a mouse that is over the window without a button held.
bool IsHovering();
/// These three tell whether the first finger came down, is down, or was lifted in this frame.
bool WentDown();
bool IsHeld();
bool WentUp();
/// How many notches the wheel was turned in this frame; away from the player is positive.
float Wheel();
/// Keys are named as on their caps: "F1", "Escape", "Left Shift".
bool KeyWentDown(std::string_view key);
bool IsKeyHeld(std::string_view key);

/// The distance in pixels that turns a press into a drag.
float DragThreshold();

// All below is called by the window, or by a test, to report what the player does. It shows from the next `BeginFrame`
// on.

void PressFinger(int id, Vec2 position);
void MoveFinger(int id, Vec2 position);
void LiftFinger(int id, Vec2 position);
/// The window was hidden or lost the pointer: all fingers end without a click, and no key is held.
void CancelAll();
void Hover(Vec2 position);
void EndHover();
void TurnWheel(float notches);
void PressKey(std::string key);
void ReleaseKey(std::string key);

void BeginFrame();

}  // namespace Input
}  // namespace engine
