/*
 * Turns an order to drive into a list of curves and works it off frame by frame. Each update does
 * one thing: follow the current curve, close it, take the next from the back of the path, or go
 * straight to a forced destination. Stopping or giving a new order replaces only the path, so the
 * current curve is still driven to its end.
 */
#include "game/farm/spare/WayPointNavigator.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"

namespace game {

COMPONENT(WayPointNavigator)

bool WayPointNavigator::CheckMap() {
    if (!_map) {
        _map = MapManager::instance->GetMap(_mapTag);
        // Half a turn is enough for any direction, so the node faces the second way point at once.
        // This happens only when the map is first found.
        if (_map && _map->Map.size() > 1)
            Rotate(_map->Map[1]->GetNode()->Position() - GetNode()->Position(), std::numbers::pi_v<float>);
    }
    return _map && !_map->Map.empty();
}

void WayPointNavigator::NavigateTo(Vec3 destination, float speed, bool continueFromCurrent, bool forceToDestination) {
    if (!CheckMap())
        return;
    // A curve under way can't be left, so the new route begins where it ends.
    WayPoint* start = _currentCurve                                  ? _currentCurve->WayPoint.Get()
                      : continueFromCurrent && !_currentPath.empty() ? _currentPath.back()->WayPoint.Get()
                                                                     : _map->FindClosestWayPoint(GetNode()->Position());
    _destination = destination;
    _needForceEndPosition = forceToDestination && start->GetNode()->Position() != destination;
    _targetSpeed = speed;
    _currentPath = WayPointMap::FindRoute(*start, *_map->FindClosestWayPoint(destination));
    // Raised only if the start differs from that of the last order, and after the new route is in
    // place.
    if (_prevNode.Get() != start) {
        _prevNode = start;
        OnChangeWayPoint.Raise(*start);
    }
}

void WayPointNavigator::Pause(float seconds) {
    _isPaused = true;
    DelayedCall(this, seconds, [this] { Resume(); });
}

bool WayPointNavigator::NeedForceToDestination() const {
    return _needForceEndPosition && GetNode()->Position() != _destination;
}

void WayPointNavigator::Update(float deltaTime) {
    if (_isPaused)
        return;
    _isMoving = _currentCurve || !IsStopped();
    // Closes a share of the gap each frame: from 0 towards 4 with frames of 0.1 seconds, the speed
    // is 0.4, then 0.76. The cap keeps a long frame from overshooting.
    _currentSpeed = _isMoving ? std::lerp(_currentSpeed, _targetSpeed, std::min(deltaTime, 1.0f)) : 0;

    if (_currentCurve && _cachedPointIndex < _currentCurve->CachedPoints.size()) {
        FollowCurve(_currentSpeed * deltaTime);
    } else if (_currentCurve) {
        _currentCurve = nullptr;
        _cachedPointIndex = 0;
        // This comes before a forced straight stretch, which begins on the next update.
        if (_currentPath.empty())
            OnNavigateFinish.Raise();
    } else if (!_currentPath.empty()) {
        _currentCurve = _currentPath.back();
        _currentPath.pop_back();
    } else if (_isMoving) {
        StepToward(_destination, _targetSpeed * deltaTime, false);
    }
}

void WayPointNavigator::FollowCurve(float budget) {
    const std::vector<Vec3>& points = _currentCurve->CachedPoints;
    while (budget > 0 && _cachedPointIndex < points.size()) {
        const float distance = glm::distance(GetNode()->Position(), points[_cachedPointIndex]);
        StepToward(points[_cachedPointIndex], budget, _currentCurve->Backwards);
        budget -= distance;
        // What is left of the step carries over to the next point. With points 3 and then 4
        // further on, a budget of 5 reaches the first and goes 2 towards the second, whose index
        // stays.
        if (budget >= 0)
            ++_cachedPointIndex;
    }
}

void WayPointNavigator::StepToward(Vec3 point, float budget, bool backwards) {
    const Vec3 from = GetNode()->Position();
    GetNode()->SetPosition(MoveToward(from, point, budget));
    // The length of the step also limits the turn, in radians: a step of 0.5 turns by at most
    // about 29 degrees. In reverse the nose points away from the goal.
    Rotate(backwards ? from - point : point - from, budget);
}

void WayPointNavigator::Rotate(Vec3 direction, float radians) {
    // A zero direction has no heading to turn to.
    if (RotateOnMove && direction != Vec3(0))
        GetNode()->SetRotation(TurnToward(GetNode()->Rotation(), LookRotation(direction), glm::degrees(radians)));
}

}  // namespace game
