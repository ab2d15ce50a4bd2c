/*
 * Each frame, turns its figure to a target below the farm camera, or to the camera itself, then
 * tilts and stretches it by its place on the screen.
 */
#include "game/farm/spare/CameraOriented.h"

#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "game/camera/FarmCamera.h"

namespace game {
namespace {

/// Pixels around the screen in which figures are still turned.
constexpr float Margin = 200;

}  // namespace

COMPONENT(CameraOriented)

void CameraOriented::Started() {
    // Update scales from this value; scaling from the current height would add up frame by frame.
    _originalScaleY = GetNode()->LocalScale().y;
}

void CameraOriented::Update(float /*deltaTime*/) {
    const Camera* camera = FarmCamera::Instance ? FarmCamera::Instance->EngineCamera() : nullptr;
    if (!camera)
        return;
    Node& figure = *GetNode();
    const Vec2 screen = Screen::Size(), at(camera->WorldToScreen(figure.Position()));
    if (!Rect{Vec2(-Margin), screen + Margin}.Contains(at))
        return;

    if (!_lookTarget)
        _lookTarget = camera->GetNode()->Find("CharsTarget");
    figure.LookAt((_lookTarget ? _lookTarget.Get() : camera->GetNode())->Position());
    const float yaw = figure.LocalEuler().y + (MirrorView ? 180 : 0);
    // From -15 degrees at y 0 to none at full height, so -7.5 halfway.
    const float back = ReMap(at.y, 0, screen.y, -15, 0);
    // Mid-screen gives -5 degrees. The clamp holds figures in the margin beside the screen to the
    // values at its edges.
    const float aside = std::clamp(ReMap(at.x, 0, screen.x, 10, -20), -20.0f, 10.0f);
    figure.SetLocalRotation(FromEuler({0, yaw, 0}) * FromEuler(Vec3(back, 0, aside) * (MirrorView ? -1.0f : 1.0f)));

    const Vec3 scale = figure.LocalScale();
    figure.SetLocalScale({scale.x, _originalScaleY * ReMap(at.y, 0, screen.y, 1.2f, 1), scale.z});
}

}  // namespace game
