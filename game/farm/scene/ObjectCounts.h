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

/// In the save, over all scenes. Decorations of the start layout count only once they have been moved.
int Count(const cfg::SceneObject& object);
/// With all that it evolves into.
int CountWithEvolve(const cfg::SceneObject& object, bool onlyChildren);
/// 0 for an unknown id.
int CountWithEvolve(std::string_view id, bool onlyChildren);
/// Those that are still sites too.
int GetProductionBuildingsCount();
int GetCompletedHousesCount();

/// None for an object without limits by level.
std::optional<ObjectLevelData> LevelForCount(const cfg::SceneObject& object, int forLevel);
/// At the player's level.
std::optional<ObjectLevelData> LevelForCount(const cfg::SceneObject& object);

/// Whether a later stage of `builder` is that object, or of that type.
bool DoesBuildObject(const cfg::SceneObject& builder, const cfg::SceneObject& object);
bool DoesBuildObjectType(const cfg::SceneObject& builder, cfg::SceneObjectType type);
/// Whether the finished building pays that item.
bool HasReward(const cfg::SceneObject& data, const cfg::Item& reward);

/// The document of the first site that builds an object of the type, and one that pays `reward` where that is given.
const cfg::SceneObject* IsConstructionSpotExist(cfg::SceneObjectType type, const cfg::Item* reward, bool includeLocked);
/// The objects of the type, then those whose next stage is of it.
std::vector<SceneObjectBase*> GetObjectsWithConstructionsByType(cfg::SceneObjectType type);
/// The staged constructions on open land.
std::vector<IBuilder*> GetAvailableConstructions();

}  // namespace ObjectCounts
}  // namespace game
