#include "engine/draw/Camera.h"

#include <algorithm>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"

namespace engine {

COMPONENT(Camera)

std::vector<Camera*> Camera::All() {
    std::vector<Camera*> cameras = Roster<Camera>::All();
    std::erase_if(cameras, [](const Camera* camera) { return !camera->IsRunning(); });
    std::ranges::stable_sort(cameras, {}, &Camera::Order);
    return cameras;
}

Camera* Camera::Main() {
    Camera* main = nullptr;
    for (Camera* camera : Roster<Camera>::All()) {
        if (camera->IsRunning() && (!main || camera->Order < main->Order))
            main = camera;
    }
    return main;
}

bool Camera::Shows(const Node& node) const {
    return Layers.empty() || std::ranges::count(Layers, node.Layer()) > 0;
}

Mat4 Camera::View() const {
    return glm::translate(glm::mat4_cast(glm::inverse(GetNode()->Rotation())), -GetNode()->Position());
}

Mat4 Camera::Projection() const {
    const Vec2 half = HalfExtent(Near);
    return OrthographicSize > 0 ? glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, Near, Far)
                                : glm::frustumLH_NO(-half.x, half.x, -half.y, half.y, Near, Far);
}

Vec3 Camera::WorldToScreen(Vec3 point) const {
    return WorldToViewport(point) * Vec3(Screen::Size(), 1);
}

Vec3 Camera::WorldToViewport(Vec3 point) const {
    const Vec3 seen = glm::inverse(GetNode()->Rotation()) * (point - GetNode()->Position());
    const Vec2 half = HalfExtent(std::max(std::abs(seen.z), 1e-6f));
    return {Vec2(seen) / half * 0.5f + 0.5f, seen.z};
}

Vec3 Camera::ScreenToWorld(Vec2 pixel, float depth) const {
    const Vec2 across = (pixel / Screen::Size() * 2.0f - 1.0f) * HalfExtent(depth);
    return GetNode()->Position() + GetNode()->Rotation() * Vec3(across, depth);
}

Ray Camera::ScreenToRay(Vec2 pixel) const {
    const Vec3 origin = ScreenToWorld(pixel, 0);
    return {origin, glm::normalize(ScreenToWorld(pixel, Far) - origin)};
}

void Camera::Enabled() {
    Roster<Camera>::Join(this);
}

void Camera::Disabled() {
    Roster<Camera>::Leave(this);
}

Vec2 Camera::HalfExtent(float depth) const {
    const float height = OrthographicSize > 0 ? OrthographicSize : depth * std::tan(glm::radians(FieldOfView) / 2);
    const float aspect = Screen::Size().x / Screen::Size().y;
    return Vec2(aspect, 1) * height * std::max(NarrowestAspect / aspect, 1.0f);
}

}  // namespace engine
