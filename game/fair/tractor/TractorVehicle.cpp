/*
 * Splits a vehicle's motion between two nodes: the component's own node takes the pose it is
 * given, while hops and throws move only the view, so neither disturbs the other. A throw sets a
 * velocity and a spin, which Update then carries on until PlayReSpawnAnim ends it.
 */
#include "game/fair/tractor/TractorVehicle.h"

#include "engine/core/Random.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"

namespace game::tractor {
namespace {

Vec3 AnyDirection() {
    Random& random = Random::Shared();
    return FromEuler({random.Range(-90.0f, 90.0f), random.Range(0.0f, 360.0f), 0}) * Axis::Forward;
}

}  // namespace

COMPONENT(TractorVehicle)

void TractorVehicle::Move(const Pose& pose, float driven) {
    GetNode()->SetLocalPosition(OnGround(pose.Position));
    GetNode()->SetLocalRotation(LookRotation(OnGround(pose.Heading)));
    for (Node* axle : _axles) {
        // The axle's height serves as the wheel's radius, so it must not be zero. Way over radius
        // gives radians: 3 driven on a radius of 0.5 is 6 radians, about 344 degrees.
        const float radius = axle->LocalPosition().y;
        axle->SetLocalEuler({glm::degrees(driven / radius), 0, 0});
    }
}

void TractorVehicle::PlaySpawnAnim() {
    GetNode()->SetLocalScale(Vec3(0));
    TweenScale(this, GetNode(), 1, 0.3f).With(Ease::OutBack);
}

void TractorVehicle::PlayJumpAnim(float delay, float height, float seconds) {
    TweenLocalMoveBy(this, _view, Axis::Up * height, seconds / 2).Delay(delay);
    // Starts as the rise ends and takes back the same height, so hops leave no offset. With a
    // delay of 0.2 and 0.6 seconds, it rises until 0.5 and falls until 0.8.
    TweenLocalMoveBy(this, _view, Axis::Up * -height, seconds / 2).Delay(delay + seconds / 2).With(Ease::InQuad);
}

void TractorVehicle::PlayDeathAnim(float speed, float spin) {
    // A hop still running would move the view against Update.
    StopTweens(_view);
    Vec3 direction = AnyDirection();
    direction.y = std::abs(direction.y);
    // With y made positive, adding Up keeps the sum at least 1 long, so it can be normalized and
    // points upwards.
    _velocity = glm::normalize(direction + Axis::Up) * speed;
    _spin = AnyDirection() * spin;
    _isThrown = true;
}

void TractorVehicle::PlayReSpawnAnim() {
    _isThrown = false;
    _view->SetLocalPosition(Axis::Up * _restHeight);
    _view->SetLocalEuler(Vec3(0));
}

void TractorVehicle::PlayScaleAnim(float scale, float seconds) {
    StopTweens(GetNode());
    TweenScale(this, GetNode(), scale, seconds);
}

void TractorVehicle::Update(float deltaTime) {
    constexpr float Gravity = 20, Bounce = 0.4f, Friction = 0.55f;
    if (!_isThrown)
        return;
    _velocity.y -= Gravity * deltaTime;
    Vec3 position = _view->LocalPosition() + _velocity * deltaTime;
    if (position.y < _restHeight) {
        position.y = _restHeight;
        // A fall at 10 becomes a rise at 4, and the way sideways keeps 55 percent. Gravity brings
        // the view back to the ground, so repeated contacts wear down slide and spin.
        _velocity *= Vec3(Friction, -Bounce, Friction);
        _spin *= Friction;
    }
    _view->SetLocalPosition(position);
    _view->SetLocalRotation(glm::normalize(Quat(_spin * deltaTime) * _view->LocalRotation()));
}

}  // namespace game::tractor
