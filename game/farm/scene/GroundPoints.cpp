#include "game/farm/scene/GroundPoints.h"

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "game/camera/FarmCamera.h"

namespace game {

std::optional<Vec3> GroundPointAt(Vec2 pixel, float height) {
    if (!FarmCamera::Instance)
        return std::nullopt;
    const Ray ray = FarmCamera::Instance->EngineCamera()->ScreenToRay(pixel);
    if (ray.Direction.y >= 0)
        return std::nullopt;
    return ray.At((height - ray.Origin.y) / ray.Direction.y);
}

Vec3 GetTouchPosition() {
    return GroundPointAt(Input::PointerPosition()).value_or(Vec3(0));
}

Point GetCameraCenterPosition(Point otherwise) {
    const std::optional<Vec3> middle = GroundPointAt(Screen::Size() / 2.0f);
    return middle ? TileAt(*middle) : otherwise;
}

}  // namespace game
