#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/core/EventPayloads.h"

namespace game {

class IBuilder;

/// From `Level` on, the player may own `Count` of a building.
struct LevelLimit {
    int Count = 0;
    int Level = 0;

    bool operator==(const LevelLimit&) const = default;
};

/// The limit in force, and the one after it. Before the first, `Current` allows none; after the last, `Next` is it.
struct ObjectLevelData {
    LevelLimit Current, Next;
};

/// How many objects of a kind the farm has, may have, and is building.
namespace ObjectCounts {

/// How many such objects are saved, over all scenes. Decorations of the start layout count only once they have been
/// moved.
int Count(const cfg::SceneObject& object);
/// How many there are of the object and of all that it evolves into. `onlyChildren` leaves out the object itself.
int CountWithEvolve(const cfg::SceneObject& object, bool onlyChildren);
/// Counts by the id of the object. 0 for an unknown one.
int CountWithEvolve(std::string_view id, bool onlyChildren);
/// How many factories, fields and pastures the farm has, with those that are still sites.
int GetProductionBuildingsCount();
int GetCompletedHousesCount();

/// The limits at a level. None for an object that no level limits.
std::optional<ObjectLevelData> LevelForCount(const cfg::SceneObject& object, int forLevel);
/// The limits at the player's own level.
std::optional<ObjectLevelData> LevelForCount(const cfg::SceneObject& object);

/// Whether a later stage of `builder` is that object, or of that type.
bool DoesBuildObject(const cfg::SceneObject& builder, const cfg::SceneObject& object);
bool DoesBuildObjectType(const cfg::SceneObject& builder, cfg::SceneObjectType type);
/// Whether the finished building pays that item.
bool HasReward(const cfg::SceneObject& data, const cfg::Item& reward);

/// The document of the first site that builds an object of the type, and one that pays `reward` where that is given.
/// Null if there is none.
const cfg::SceneObject* IsConstructionSpotExist(cfg::SceneObjectType type, const cfg::Item* reward, bool includeLocked);
/// The objects of the type, then those whose next stage is of it.
std::vector<SceneObjectBase*> GetObjectsWithConstructionsByType(cfg::SceneObjectType type);
/// The staged constructions on open land.
std::vector<IBuilder*> GetAvailableConstructions();

}  // namespace ObjectCounts
}  // namespace game
