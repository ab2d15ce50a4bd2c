/*
 * Walks a person along a queue of points, some reached through the `NavMeshAgent`, others by a
 * straight step without it. `MoveTo` builds the queue and starts on its front, and `Update` moves
 * on and drops each point reached. In the `Walk` state the queue must not be empty, since its
 * front is read unchecked; `BuildPath` therefore leaves at least one point, and `ResetWalker` sets
 * `Idle` as it clears. A changed mesh rebuilds the queue from where the walker is.
 */
#include "game/people/walking/NavMeshWalker.h"

#include "engine/core/Random.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/navigation/NavMeshSurface.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/time/TimeManager.h"
#include "game/people/walking/Direction.h"

namespace game {

COMPONENT(NavMeshWalker)

void NavMeshWalker::Created() {
    _direction = GetNode()->GetBelow<Direction>(Search::All);
    _navMeshAgent = GetNode()->GetOrAdd<NavMeshAgent>();
    _navMeshAgent->SetOn(false);  // until it is known to stand on the mesh
}

float NavMeshWalker::Speed() const {
    return _navMeshAgent->Speed;
}

void NavMeshWalker::SetSpeed(float speed) {
    _navMeshAgent->Speed = speed;
}

std::optional<Vec3> NavMeshWalker::GetClosestPoint(Vec3 point) {
    const NavMeshSurface* surface = NavMeshSurface::Current();
    return surface ? surface->ClosestPoint(point) : std::nullopt;
}

Vec3 NavMeshWalker::GroundPosition() const {
    return GetNode()->Position() * Vec3(1, 0, 1);
}

// Orders

void NavMeshWalker::MoveTo(Vec3 position) {
    // Height is dropped because `BuildPath` measures from `GroundPosition`, which lies at 0 too.
    _target = {position.x, 0, position.z};
    _state = WalkState::Walk;
    _lastDestination.reset();
    BuildPath();
    SetNextPointInNavAgent();
}

void NavMeshWalker::Warp(Vec3 to) {
    // The agent stays off until the walk goes on over the mesh or `FindFooting` turns it on again.
    _navMeshAgent->SetOn(false);
    GetNode()->SetPosition(to);
    if (_direction)
        _direction->HandleWarp();
    _needsFooting = true;
    _lastDestination.reset();
    if (HasPath())
        BuildPath();
    if (_state == WalkState::Walk)
        SetNextPointInNavAgent();
}

void NavMeshWalker::Stop() {
    _navMeshAgent->SetStopped(true);
    _state = WalkState::Idle;
}

void NavMeshWalker::Resume() {
    // `Stop` leaves the path alone, so its front is still the next point. Without a path there is
    // no front to read.
    if (HasPath()) {
        _state = WalkState::Walk;
        SetNextPointInNavAgent();
    }
}

void NavMeshWalker::Suspend() {
    Stop();
    _state = WalkState::Suspended;
    _suspension.Cancel();
    _suspension = TimeManager::instance->DelayedCall(this, Random::Shared().Range(0.1f, 0.2f), [this] {
        // An order given in the meantime has changed the state and must not be overruled.
        if (_state != WalkState::Suspended)
            return;
        _state = WalkState::Idle;
        FreeWalk ? MoveToRandomPositionOnNavMesh() : Resume();
    });
}

void NavMeshWalker::MoveToLastPosition() {
    if (HasPath())
        MoveTo(_target);
}

void NavMeshWalker::ResetWalker() {
    _path.clear();
    _state = WalkState::Idle;
    _lastDestination.reset();
    _navMeshAgent->ResetPath();
}

void NavMeshWalker::LookAt(Vec3 point) {
    if (_direction)
        _direction->LookAt(point);
}

void NavMeshWalker::FaceCamera() {
    if (_direction)
        _direction->FaceCamera();
}

// The way

void NavMeshWalker::BuildPath() {
    using enum TargetNode::Type;
    constexpr float OnTheSpot = 0.01f;
    const Vec3 position = GroundPosition();
    const auto start = GetClosestPoint(position), end = GetClosestPoint(_target);
    const float lastStep = end ? glm::distance(*end, _target) : 0;
    const bool isThere = glm::distance(position, _target) <= _navMeshAgent->StoppingDistance;

    _path.clear();
    // One straight step replaces the whole path if the mesh offers no point for either end, or if
    // the person is already within stopping distance of a target slightly off the mesh.
    if (!start || !end || (isThere && lastStep > OnTheSpot && lastStep <= LongestStep)) {
        _path.push_back({NoNavMesh, _target});
        return;
    }
    // Say the mesh spans x from 1 to 9, the person stands at 0 and the target is at 10. The path
    // is then a step to 1, a walk to 9 and a step to 10. With a `LongestStep` of 0.5 the last
    // point is left out and the walk ends at 9; the step onto the mesh has no such limit.
    if (glm::distance(*start, position) > OnTheSpot)
        _path.push_back({NoNavMesh, *start});
    _path.push_back({OnNavMesh, *end});
    if (lastStep > OnTheSpot && lastStep <= LongestStep)
        _path.push_back({NoNavMesh, _target});
}

void NavMeshWalker::SetNextPointInNavAgent() {
    const TargetNode& node = _path.front();
    const bool isOnMesh = node.SurfaceWalkType == TargetNode::Type::OnNavMesh;
    _navMeshAgent->SetOn(isOnMesh);
    _navMeshAgent->SetStopped(false);
    // Forgetting the destination here makes the next point on the mesh go to the agent even if it
    // is the same as before. While the agent stays in use, an unchanged point isn't sent twice.
    if (!isOnMesh)
        _lastDestination.reset();
    else if (std::exchange(_lastDestination, node.Point) != node.Point)
        _navMeshAgent->SetDestination(node.Point);
}

void NavMeshWalker::Update(float deltaTime) {
    const NavMeshSurface* surface = NavMeshSurface::Current();
    // A new version may have moved the mesh's edges, so both the path and the footing found on the
    // old one are out of date.
    if (surface && std::exchange(_meshVersion, surface->Version()) != surface->Version()) {
        _needsFooting = true;
        if (_state == WalkState::Walk) {
            BuildPath();
            SetNextPointInNavAgent();
        }
    }
    if (_state == WalkState::Walk)
        UpdateWalk(deltaTime);
    else if (_state == WalkState::Idle && surface)
        UpdateIdle(deltaTime);
}

void NavMeshWalker::UpdateWalk(float deltaTime) {
    const TargetNode node = _path.front();
    if (node.SurfaceWalkType == TargetNode::Type::NoNavMesh) {
        // The goal takes the person's own height. Path points lie at their own heights, and `next
        // == goal` might otherwise not hold on a level step.
        const Vec3 position = GetNode()->Position(), goal(node.Point.x, position.y, node.Point.z);
        const Vec3 next = MoveToward(position, goal, Speed() * deltaTime);
        GetNode()->SetPosition(next);
        if (next == goal)
            NextTargetNodeOrStop();
    } else if (_navMeshAgent->GetProgress() == NavMeshAgent::Progress::Arrived) {
        NextTargetNodeOrStop();
    } else if (_navMeshAgent->GetProgress() == NavMeshAgent::Progress::CutOff) {
        // The goal has to be read before the reset, which clears the path and would leave zero.
        // With the path gone, `Warp` only places the person and starts no new walk. A stroller
        // just stops where he is.
        const Vec3 goal = GetFinalTargetPoint();
        ResetWalker();
        if (!FreeWalk)
            Warp({goal.x, GetNode()->Position().y, goal.z});
    }
}

void NavMeshWalker::NextTargetNodeOrStop() {
    _path.pop_front();
    HasPath() ? SetNextPointInNavAgent() : ResetWalker();
}

// Standing

void NavMeshWalker::UpdateIdle(float deltaTime) {
    if (_needsFooting && NavMeshSurface::Current()->IsUpToDate())
        FindFooting();
    if (FreeWalk && (_freeWalkIdleTime += deltaTime) > FreeWalkIdleTime) {
        // Subtracting keeps the excess: 2.6 seconds of idling leave 0.1 for the next time.
        _freeWalkIdleTime -= FreeWalkIdleTime;
        MoveToRandomPositionOnNavMesh();
    }
}

void NavMeshWalker::FindFooting() {
    _needsFooting = false;
    // As an agent it is in the way of others. One that stands too deep in a building is put out by becoming one.
    const NavMeshSurface& surface = *NavMeshSurface::Current();
    const auto closest = surface.ClosestPoint(GroundPosition());
    // With a `LongestStep` of 1, a person 0.4 off the mesh stays no agent, while one 1.5 off
    // becomes one. With the default of infinity only those on the mesh do.
    if (surface.Contains(GroundPosition()) || (closest && glm::distance(*closest, GroundPosition()) > LongestStep))
        _navMeshAgent->SetOn(true);
}

void NavMeshWalker::MoveToRandomPositionOnNavMesh() {
    const NavMeshSurface* surface = NavMeshSurface::Current();
    if (!surface)
        return;
    // The rectangle's y is the world's z. A random spot may lie off the mesh, so the nearest point
    // on it becomes the target.
    const Rect land = surface->Land();
    const float x = Random::Shared().Range(land.Min.x, land.Max.x), z = Random::Shared().Range(land.Min.y, land.Max.y);
    if (const auto point = surface->ClosestPoint({x, 0, z}))
        MoveTo(*point);
}

}  // namespace game
