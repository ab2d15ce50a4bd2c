#include "engine/draw/Screen.h"
#include "engine/input/Collider.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "game/camera/FarmCamera.h"

namespace game {
namespace {

constexpr float NormalZoom = 1.69f;
constexpr float SecondsBeforeScrolling = 0.4f;

float PixelsPerCanvasUnit() {
    return Canvas::ToPixels(nullptr).X.x;
}

/// The farm stands still under a finger that sweeps over its beds.
Routine ScrollOnceLetGo(Vec3 goal) {
    co_await Seconds(SecondsBeforeScrolling);
    co_await Until([] { return !Input::IsHeld(); });
    FarmCamera::LookAt(goal, false, false);
}

/// Unlike `std::clamp` it allows crossed limits, as a panel has that is too large for the screen.
float Limited(float value, float low, float high) {
    return value < low ? low : std::min(value, high);
}

}  // namespace

void FarmCamera::GetObjectInBounds(Vec2 position, Vec2 size, float customScaleMod, float topOffsetY) {
    if (!Instance)
        return;
    const float nearness = (NormalZoom - Instance->ZoomFactor()) * customScaleMod;
    const Vec4 offset{70, 300 + 150 * nearness, 70, topOffsetY + 300 + 225 * nearness};
    const Vec4 hudOffset{750, 0, 750, topOffsetY + 400 + 500 * nearness};
    Carry(position, GetBoundedPosition(offset, hudOffset, size, position));
}

void FarmCamera::Carry(Vec2 from, Vec2 to) {
    FarmCamera* camera = Instance;
    if (!camera || from == to)
        return;
    const Vec3 goal = camera->Position() + GetRayPoint(from) - GetRayPoint(to);
    camera->_delayedMoveInBounds.Stop();
    camera->_delayedMoveInBounds = StartRoutine(camera, ScrollOnceLetGo(goal));
}

Vec2 FarmCamera::GetBoundedPosition(Vec4 offset, Vec4 hudOffset, Vec2 size, Vec2 position) {
    const Vec2 middle = Screen::Size() / 2.0f;
    const Vec2 low = (Screen::SafeArea().Min - middle) / PixelsPerCanvasUnit() + size / 2.0f;
    const Vec2 high = (Screen::SafeArea().Max - middle) / PixelsPerCanvasUnit() - size / 2.0f;

    const float left = low.x + offset.x, right = high.x - offset.z;
    const float top = high.y - offset.w, bottom = std::min(low.y + offset.y, top);
    const Vec2 inside{Limited(position.x, left, right), Limited(position.y, bottom, top)};

    const float columnLeft = std::max(left, low.x + hudOffset.x), columnRight = std::min(right, high.x - hudOffset.z);
    const float belowHud = high.y - hudOffset.w;
    if (inside.y <= belowHud || (inside.x >= columnLeft && inside.x <= columnRight))
        return inside;
    return belowHud > bottom ? Vec2(inside.x, belowHud) : Vec2(Limited(position.x, columnLeft, columnRight), inside.y);
}

Vec3 FarmCamera::GetRayPoint(Vec2 screenPosition) {
    if (!Instance)
        return Vec3(0);
    const Vec2 pixel = screenPosition * PixelsPerCanvasUnit() + Screen::Size() / 2.0f;
    return GroundPoint(Instance->EngineCamera()->ScreenToRay(pixel)).value_or(Vec3(0));
}

}  // namespace game
