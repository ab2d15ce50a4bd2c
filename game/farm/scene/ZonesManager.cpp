#include "game/farm/scene/ZonesManager.h"

#include "engine/core/Strings.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/scene/GroundPoints.h"

namespace game {
namespace {

using cfg::SceneZone;

bool LiesIn(const SceneData& scene, Point point, SceneZone wanted) {
    return std::ranges::any_of(scene.Zones, [&](const auto& zone) {
        return zone.second.Area.Contains(point) && EqualsIgnoringCase(zone.first, NameOf(wanted));
    });
}

/// A zone that is named "None" admits everything.
bool MayUse(const cfg::SceneObject& data, SceneZone zone) {
    return zone == SceneZone::None || data.Zones.Has(zone);
}

}  // namespace

bool ZonesManager::CanPlace(Point point, const SceneObjectBase& object) const {
    return Allows(*_sceneData, point, object.Data());
}

bool ZonesManager::Allows(const SceneData& scene, Point point, const cfg::SceneObject& data) {
    return std::ranges::any_of(std::array{SceneZone::Farm, SceneZone::City, SceneZone::None},
                               [&](SceneZone zone) { return MayUse(data, zone) && LiesIn(scene, point, zone); });
}

const SceneZoneData* ZonesManager::GetZoneByPoint(Point point) const {
    return _sceneData->Zones.Find(std::string(GetZoneNameByPoint(point)));
}

std::string_view ZonesManager::GetZoneNameByPoint(Point point) const {
    for (const auto& [name, zone] : _sceneData->Zones) {
        if (zone.Area.Contains(point))
            return name;
    }
    return {};
}

bool ZonesManager::InZone(Point point, const cfg::SceneObject& data, SceneZone targetZone) {
    const ScenesRegistry& registry = DB::instance->Scenes;
    return MayUse(data, targetZone) && LiesIn(*registry.Scenes.Find(registry.DefaultScene), point, targetZone);
}

Vec3 ZonesManager::GetCenterZonePosition(SceneZone zone) {
    const cfg::SceneObjectSettings& settings = DB::instance->GameData.SceneObjectSettings();
    const auto& spot = zone == SceneZone::City ? settings.CityBuildSpot : settings.FarmBuildSpot;
    return zone != SceneZone::None && spot ? ToVector3(*spot) : Vec3(0);
}

Point ZonesManager::GetPositionForNewObject(const cfg::SceneObject& data, SceneZone priorityZone, Point cameraTile) {
    const Vec3 buildSpot = GetCenterZonePosition(priorityZone);
    if (!data.Zones.Has(priorityZone) || buildSpot == Vec3(0) || InZone(cameraTile, data, priorityZone))
        return cameraTile;
    return TileAt(buildSpot);
}

}  // namespace game
