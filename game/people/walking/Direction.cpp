/*
 * Turns a figure smoothly toward a wanted rotation. That comes from the ground it covered since
 * the last frame, or from `LookAt`, and holds until one of them replaces it.
 */
#include "game/people/walking/Direction.h"

#include "engine/draw/Camera.h"
#include "engine/scene/ComponentClass.h"
#include "game/camera/FarmCamera.h"

namespace game {
namespace {

constexpr float TurnDegreesPerSecond = 540;
/// What is slower, in units a second, is a nudge and no walk.
constexpr float SlowestWalk = 0.15f;
const Vec3 Level{1, 0, 1};

}  // namespace

COMPONENT(Direction)

void Direction::Enabled() {
    HandleWarp();
    _wanted = GetNode()->Rotation();
}

void Direction::LookAt(Vec3 point) {
    // Forgets the step made so far this frame, which `LateUpdate` would otherwise take for a walk
    // and turn the figure along.
    HandleWarp();
    if (const Vec3 toward = (point - _lastPoint) * Level; toward != Vec3(0))
        _wanted = LookRotation(toward);
}

void Direction::FaceCamera() {
    if (FarmCamera::Instance)
        LookAt(GetNode()->Position() - FarmCamera::Instance->EngineCamera()->GetNode()->Forward());
}

void Direction::LateUpdate(float deltaTime) {
    const Vec3 position = GetNode()->Position();
    const Vec3 step = (position - std::exchange(_lastPoint, position)) * Level;
    // At 0.02 seconds a frame, a step has to be longer than 0.003 to count.
    if (_updateDirection && glm::length(step) > SlowestWalk * deltaTime)
        _wanted = LookRotation(step);
    // A half turn takes a third of a second.
    if (const Quat now = GetNode()->Rotation(); DegreesBetween(now, _wanted) > 0.5f)
        GetNode()->SetRotation(TurnToward(now, _wanted, TurnDegreesPerSecond * deltaTime));
}

}  // namespace game
