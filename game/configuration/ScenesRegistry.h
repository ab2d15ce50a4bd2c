#pragma once

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include <boost/describe/class.hpp>

#include "game/configuration/Catalogue.h"
#include "game/core/Grid.h"

namespace game {

/// The entries of a JSON object, in the order of the file.
template <class Key, class Value>
struct FileOrderMap : std::vector<std::pair<Key, Value>> {
    const Value* Find(const Key& key) const {
        const auto found = std::ranges::find(*this, key, &std::pair<Key, Value>::first);
        return found != this->end() ? &found->second : nullptr;
    }
};

/// An object that stands on the scene when a game begins.
struct StartSceneObject {
    int Id = 0;
    Point Position;
    std::string SceneObject;

    /// The document that `SceneObject` names. A published registry names only documents that exist.
    const cfg::SceneObject* SceneObjectData() const;
};
BOOST_DESCRIBE_STRUCT(StartSceneObject, (), (Id, Position, SceneObject))

struct SceneZoneData {
    game::Area Area;
};
BOOST_DESCRIBE_STRUCT(SceneZoneData, (), (Area))

/// Where a plot of land lies. Its rules are in the `Expansion` document with the same id.
struct SceneExpansionData {
    game::Area Area;
    int Id = 0;

    const cfg::Expansion& Document() const;
    const std::string& Requirement() const;
    int CommunalCount() const;
    // The paths of the plot's pictures; empty where the document names none.
    std::string UnlockedBack() const;
    std::string LockedBack() const;
    const cfg::SceneObject* UnlockSceneObject() const;
    /// The seconds that unlocking the plot takes.
    float Time() const;
};
BOOST_DESCRIBE_STRUCT(SceneExpansionData, (), (Area, Id))

struct SceneData {
    int LastExpansionId = 0;         ///< not read by the game
    int LastSceneObjectId = 0;       ///< not read by the game
    std::vector<Point> LockedTails;  ///< tiles on which nothing may be placed
    std::string Prefab;              ///< not read by the game
    Point Size;                      ///< not read by the game
    int StartIdForDynamicObjects = 0;
    std::vector<StartSceneObject> StartObjects;
    int TileSize = 0;
    FileOrderMap<std::string, SceneZoneData> Zones;  ///< named like a `cfg::SceneZone`, in any letter case
    FileOrderMap<std::string, SceneExpansionData> Expansions;
    /// Plots that are given to players who began before a version. A new game begins with the last entry's version.
    FileOrderMap<int, std::vector<std::string>> UnlockExpansionsByVersion;
    /// Plots that are given to those who own another one.
    FileOrderMap<std::string, std::vector<std::string>> UnlockExpansionsByOldPurchase;
    std::string TutorialExpansion;
};
BOOST_DESCRIBE_STRUCT(SceneData, (),
                      (LastExpansionId, LastSceneObjectId, LockedTails, Prefab, Size, StartIdForDynamicObjects,
                       StartObjects, TileSize, Zones, Expansions, UnlockExpansionsByVersion,
                       UnlockExpansionsByOldPurchase, TutorialExpansion))

class GameData;

/// The layout of each farm scene at the start of a game.
struct ScenesRegistry {
    static constexpr std::string_view Path = "configuration/DB_Scenes.json";

    std::string DefaultScene;
    FileOrderMap<std::string, SceneData> Scenes;

    /// Reads the registry. Members that no record has are skipped, and noted in `oddities`. Throws a ContentError.
    static ScenesRegistry FromContent(std::vector<std::string>& oddities);

    /// Names each start object and plot that has no document, one line each.
    std::vector<std::string> BrokenLinks(const GameData& data) const;
};
BOOST_DESCRIBE_STRUCT(ScenesRegistry, (), (DefaultScene, Scenes))

}  // namespace game
