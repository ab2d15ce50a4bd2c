// Spare: no vehicle of the game drives by way points.
#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/farm/spare/MapManager.h"

namespace game {

class WayPoint;

enum class WayPointType { Road, Parking };
BOOST_DESCRIBE_ENUM(WayPointType, Road, Parking)

/// A one-way stretch of road from the way point above it to another.
class WayPointCurve : public Component {
public:
    Ref<game::WayPoint> WayPoint;
    /// Points in the world, in driving order.
    std::vector<Vec3> CachedPoints;
    float CachedDistance = 0;
    /// Whether vehicles reverse along it.
    bool Backwards = false;

    BOOST_DESCRIBE_CLASS(WayPointCurve, (Component), (WayPoint, CachedPoints, CachedDistance, Backwards), (), ())
};

class WayPoint : public Component {
public:
    /// The stretches of road that leave the way point.
    std::vector<Ref<WayPointCurve>> Curves;
    WayPointType Type = WayPointType::Road;

    BOOST_DESCRIBE_CLASS(WayPoint, (Component), (Curves, Type), (), ())
};

/// A net of roads: all way points below it.
///
///     <WayPointMap _tag="Trucks">
///       <WayPoint name="Gate">
///         <WayPointCurve name="Curves" WayPoint="#Bay" CachedPoints="3 0 0, 3 0 4" CachedDistance="7"/>
///       </WayPoint>
///       <WayPoint name="Bay" position="3 0 4" Type="Parking"/>
///     </WayPointMap>
class WayPointMap : public Component {
public:
    std::vector<Ref<WayPoint>> Map;

    void RefreshMap();
    /// The nearest way point. Null on an empty map.
    WayPoint* FindClosestWayPoint(Vec3 point) const;
    /// The curves of the shortest way, last one first; none where there is no way.
    static std::vector<Ref<WayPointCurve>> FindRoute(const WayPoint& start, const WayPoint& goal);

private:
    void Started() override;

    game::Map _tag = game::Map::Trucks;

    BOOST_DESCRIBE_CLASS(WayPointMap, (Component), (), (), (_tag))
};

}  // namespace game
