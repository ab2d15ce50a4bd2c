// Spare: no vehicle of the game drives by way points.
#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/farm/spare/WayPointMap.h"

namespace game {

/// Drives its node along the roads of a way-point map.
class WayPointNavigator : public Component {
public:
    bool RotateOnMove = true;
    /// Comes when the last curve of a route is done.
    Event<> OnNavigateFinish;
    /// Comes with the way point at which a new route begins.
    Event<WayPoint&> OnChangeWayPoint;

    /// Drives to the way point nearest to the destination and, if forced, straight on from there. A curve that is being
    /// driven is finished first. Does nothing without a map.
    void NavigateTo(Vec3 destination, float speed, bool continueFromCurrent = false, bool forceToDestination = false);
    /// Stops at the end of the current curve.
    void Stop() { _currentPath.clear(); }
    void Pause(float seconds);
    void Resume() { _isPaused = false; }

    bool IsMoving() const { return _isMoving; }
    bool IsPaused() const { return _isPaused; }
    /// Whether no way is left after the curve that is being driven, if one is.
    bool IsStopped() const { return _currentPath.empty() && !NeedForceToDestination(); }
    bool NeedForceToDestination() const;

private:
    void Update(float deltaTime) override;
    bool CheckMap();
    void FollowCurve(float budget);
    void StepToward(Vec3 point, float budget, bool backwards);
    void Rotate(Vec3 direction, float radians);

    Map _mapTag = Map::Trucks;

    Ref<WayPointMap> _map;
    std::vector<Ref<WayPointCurve>> _currentPath;  // the last is driven next
    Ref<WayPointCurve> _currentCurve;
    size_t _cachedPointIndex = 0;
    Ref<WayPoint> _prevNode;
    Vec3 _destination{0};
    bool _needForceEndPosition = false;
    float _currentSpeed = 0;
    float _targetSpeed = 0;
    bool _isMoving = false;
    bool _isPaused = false;

    BOOST_DESCRIBE_CLASS(WayPointNavigator, (Component), (RotateOnMove), (), (_mapTag))
};

}  // namespace game
