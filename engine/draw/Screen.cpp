/*
 * Holds the screen's size and insets for the whole program, with 1600 by 900 until a size is set.
 */
#include "engine/draw/Screen.h"

namespace engine::Screen {
namespace {

Vec2 screenSize{1600, 900};
Vec4 safeInsets{0};

}  // namespace

Vec2 Size() {
    return screenSize;
}

Rect SafeArea() {
    return {{safeInsets[0], safeInsets[1]}, screenSize - Vec2(safeInsets[2], safeInsets[3])};
}

void SetSize(Vec2 size) {
    // At least 1 each way, so that dividing by the size is possible.
    screenSize = glm::max(size, Vec2(1));
}

void SetSafeInsets(Vec4 insets) {
    safeInsets = insets;
}

}  // namespace engine::Screen
