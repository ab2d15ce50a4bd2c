#pragma once

#include "engine/core/Math.h"

/// The picture that the player sees, in pixels from its bottom left. It has a size also where there is no window.
namespace engine::Screen {

Vec2 Size();
/// The part of the screen that no notch or rounded corner hides.
Rect SafeArea();

/// `SetSize` and `SetSafeInsets` are called by whoever owns the window. `insets` are left, bottom, right and top.
void SetSize(Vec2 size);
void SetSafeInsets(Vec4 insets);

}  // namespace engine::Screen
