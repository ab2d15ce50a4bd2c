#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/Grid.h"

namespace cfg {
enum class SceneZone;
}

namespace game {

struct SceneData;
struct SceneZoneData;

/// Knows where the town lies and where the farm, and which objects belong in which. `SceneManager` makes it.
class ZonesManager : public BaseManager<ZonesManager> {
public:
    using BaseManager::Initialize;
    void Initialize(const SceneData& sceneData) { _sceneData = &sceneData; }

    /// Whether the tile lies in one of the zones that the object may use.
    bool CanPlace(Point point, const SceneObjectBase& object) const;
    static bool Allows(const SceneData& scene, Point point, const cfg::SceneObject& data);
    std::string_view GetZoneNameByPoint(Point point) const;

    /// In the default scene: whether the tile lies in that zone, and the object may use it.
    static bool InZone(Point point, const cfg::SceneObject& data, cfg::SceneZone targetZone);
    /// Where building begins in a zone, or zero.
    static Vec3 GetCenterZonePosition(cfg::SceneZone zone);
    /// The tile that the player looks at, unless the building belongs in `priorityZone` and that tile lies elsewhere.
    static Point GetPositionForNewObject(const cfg::SceneObject& data, cfg::SceneZone priorityZone, Point cameraTile);

    // Nothing calls this at present.

    /// The first zone in which the tile lies. Null, or an empty name, outside all zones.
    const SceneZoneData* GetZoneByPoint(Point point) const;

private:
    const SceneData* _sceneData = nullptr;
};

}  // namespace game
