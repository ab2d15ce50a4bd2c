/*
 * Collects the way points below a node, offers them as a map under a tag, and searches them for
 * the nearest point and the shortest route. The list is a snapshot, so way points added later
 * count only after another refresh.
 */
#include "game/farm/spare/WayPointMap.h"

#include <algorithm>
#include <map>

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(WayPointCurve)
COMPONENT(WayPoint)
COMPONENT(WayPointMap)

void WayPointMap::Started() {
    // The list is filled before the map is registered, so whoever looks the map up finds its
    // points.
    RefreshMap();
    MapManager::instance->RegisterMap(_tag, this);
}

void WayPointMap::RefreshMap() {
    const std::vector<WayPoint*> points = GetNode()->GetAllBelow<WayPoint>();
    Map.assign(points.begin(), points.end());
}

WayPoint* WayPointMap::FindClosestWayPoint(Vec3 point) const {
    const auto distance = [point](const Ref<WayPoint>& way) {
        return glm::distance(way->GetNode()->Position(), point);
    };
    return Map.empty() ? nullptr : std::ranges::min(Map, {}, distance).Get();
}

std::vector<Ref<WayPointCurve>> WayPointMap::FindRoute(const WayPoint& start, const WayPoint& goal) {
    struct Arrival {
        const WayPoint* At;
        const WayPoint* Previous = nullptr;
        WayPointCurve* By = nullptr;
    };
    std::multimap<float, Arrival> open{{0.0f, {&start}}};
    std::map<const WayPoint*, Arrival> reached;
    while (!open.empty() && !reached.contains(&goal)) {
        // Copied, since the entry is erased on the next line.
        const auto [distance, arrival] = *open.begin();
        open.erase(open.begin());
        // The shortest arrival comes out of the queue first, so a later one at the same point is
        // dropped. If A leads to B in 7, and to C in 2 with 3 more to B, then B is queued at 7 and
        // at 5, and 5 wins. This needs distances that aren't negative.
        if (!reached.emplace(arrival.At, arrival).second)
            continue;
        for (const Ref<WayPointCurve>& curve : arrival.At->Curves)
            open.emplace(distance + curve->CachedDistance, Arrival{curve->WayPoint.Get(), arrival.At, curve.Get()});
    }

    std::vector<Ref<WayPointCurve>> route;
    // Walks back from the goal until the start, which no curve led to. The route is empty both
    // when the goal wasn't reached and when it is the start.
    for (auto step = reached.find(&goal); step != reached.end() && step->second.By;
         step = reached.find(step->second.Previous))
        route.emplace_back(step->second.By);
    return route;
}

}  // namespace game
