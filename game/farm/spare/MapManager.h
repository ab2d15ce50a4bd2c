// Spare: no vehicle of the game drives by way points.
#pragma once

#include <map>

#include "engine/core/Describe.h"
#include "game/core/BaseManager.h"

namespace game {

class WayPointMap;

enum class Map { Trucks };
BOOST_DESCRIBE_ENUM(Map, Trucks)

/// Where a vehicle finds the way-point map on which it drives.
class MapManager : public BaseManager<MapManager> {
public:
    /// The first map of a tag stays for as long as it is in the scene.
    void RegisterMap(Map tag, Ref<WayPointMap> map) {
        if (!GetMap(tag))
            _maps[tag] = std::move(map);
    }

    WayPointMap* GetMap(Map tag) const { return _maps.contains(tag) ? _maps.at(tag).Get() : nullptr; }

private:
    std::map<Map, Ref<WayPointMap>> _maps;
};

}  // namespace game
