#include "engine/navigation/NavMeshAgent.h"

#include "engine/navigation/Crowd.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"

namespace engine {
namespace {

/// An agent is in a jam when in so many seconds it has made less than this share of what its speed allows.
constexpr float JamSeconds = 0.75f, JamShare = 0.3f;
constexpr float SqueezeSeconds = 1.5f;
/// How close it comes to a destination on which somebody else stands.
constexpr float BesideDistance = 0.9f;
constexpr float SamePoint = 0.05f;

}  // namespace

COMPONENT(NavMeshAgent)

void NavMeshAgent::SetDestination(Vec3 destination) {
    _destination = destination;
    _progress = Progress::Walking;
    _needsPlan = true;
}

void NavMeshAgent::ResetPath() {
    _progress = Progress::None;
    _needsPlan = true;
}

void NavMeshAgent::SetStopped(bool isStopped) {
    _needsPlan |= std::exchange(_isStopped, isStopped) != isStopped;
}

void NavMeshAgent::Warp(Vec3 position) {
    GetNode()->SetPosition(position);
    LeaveCrowd();
}

void NavMeshAgent::Enabled() {
    Roster<NavMeshAgent>::Join(this);
}

void NavMeshAgent::Disabled() {
    Roster<NavMeshAgent>::Leave(this);
    LeaveCrowd();
}

void NavMeshAgent::LeaveCrowd() {
    if (const auto member = std::exchange(_member, std::nullopt))
        _crowd->Leave(*member);
    _crowd.reset();
}

void NavMeshAgent::BeforeStep(const std::shared_ptr<Crowd>& crowd) {
    if (_crowd != crowd) {
        LeaveCrowd();
        const auto spot = crowd->ClosestSpot(GetNode()->Position());
        if (_member = spot ? crowd->Join(*spot) : std::nullopt; !_member) {
            if (IsMoving())
                _progress = Progress::CutOff;
            return;
        }
        _crowd = crowd;
        _needsPlan = true;
    }
    if (std::exchange(_needsPlan, false))
        Plan();
    const bool isPolite = IsMoving() && _squeezingSeconds <= 0;
    _crowd->SetGait(*_member, Speed, isPolite ? Crowd::Manner::Polite : Crowd::Manner::Heedless);
}

void NavMeshAgent::Plan() {
    const auto goal = IsMoving() ? _crowd->ClosestSpot(_destination) : std::nullopt;
    if (!goal) {
        _crowd->Halt(*_member);
        return;
    }
    _wayEnd = _crowd->Send(*_member, *goal);
    _isWayComplete = glm::distance(_wayEnd, goal->Point) < SamePoint;
    _checkpoint = _crowd->Position(*_member);
    _secondsSinceCheckpoint = 0;
}

void NavMeshAgent::AfterStep(float deltaTime) {
    if (!_member)
        return;
    const Vec3 position = _crowd->Position(*_member), shown = GetNode()->Position();
    if (position.x != shown.x || position.z != shown.z)
        GetNode()->SetPosition({position.x, shown.y, position.z});
    if (!IsMoving())
        return;

    const float distance = glm::distance(position, _wayEnd);
    if (distance <= StoppingDistance || (distance < BesideDistance && _crowd->IsTakenFor(*_member, _wayEnd)))
        EndWay();
    else
        WatchForJam(position, deltaTime);
}

void NavMeshAgent::EndWay() {
    if (!_isWayComplete) {
        // The way may only have been too long to be kept in one piece.
        const Vec3 reached = _wayEnd;
        Plan();
        if (_isWayComplete || glm::distance(_wayEnd, reached) > BesideDistance)
            return;
    }
    _progress = _isWayComplete ? Progress::Arrived : Progress::CutOff;
    _squeezingSeconds = 0;
    _crowd->Halt(*_member);
}

void NavMeshAgent::WatchForJam(Vec3 position, float deltaTime) {
    _squeezingSeconds -= deltaTime;
    if ((_secondsSinceCheckpoint += deltaTime) < JamSeconds)
        return;
    if (glm::distance(position, _checkpoint) < JamShare * Speed * _secondsSinceCheckpoint) {
        _squeezingSeconds = SqueezeSeconds;
        _needsPlan = true;
    }
    _checkpoint = position;
    _secondsSinceCheckpoint = 0;
}

void NavMeshAgent::HandleMeshChanged() {
    if (!_member)
        return;
    // A way that ended short may lead through now.
    _needsPlan |= IsMoving() && !_isWayComplete;
    if (_crowd->IsWayIntact(*_member))
        return;
    if (const auto spot = _crowd->ClosestSpot(_crowd->Position(*_member)))
        _crowd->Put(*_member, *spot);
    else
        LeaveCrowd();
    _needsPlan = true;
}

}  // namespace engine
