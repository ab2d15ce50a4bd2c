#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Object.h"
#include "game/Game.h"
#include "game/core/EventPayloads.h"
#include "game/core/Grid.h"
#include "game/core/RotationType.h"

namespace game {

struct PlayerState;
struct SceneData;
struct SceneDiffState;
struct SceneExpansionData;
struct ScenesRegistry;
struct StartSceneObject;

enum class ExpansionStatus { All, Unlocked, Locked };

/// Reads and writes a farm as it is saved: the difference to its scene's start layout. It needs no manager but the hub.
///
/// A saved state under the id of a start object replaces that object. All start objects but decorations enter the
/// difference at the first load, and a decoration when it is first moved.
class ScenesStateWrapper {
public:
    /// `state` and `registry` outlive the wrapper.
    ScenesStateWrapper(PlayerState& state, const ScenesRegistry& registry);

    /// Throws a ContentError for an unknown scene.
    const SceneData& Layout(const std::string& sceneId) const;
    const StartSceneObject* FindStartObject(const std::string& sceneId, int id) const;
    /// The scene's difference, which is made if there is none.
    SceneDiffState& AddSceneToDiff(const std::string& sceneId);

    /// All that stands in the scene: first what is only in the start layout, then the difference by id.
    std::vector<SceneObjectState*> GetSceneObjects(const std::string& sceneId);
    bool ContainsSceneObject(const std::string& sceneId, int id) const;
    /// How many such objects the differences of all scenes hold.
    int Count(const cfg::SceneObject& object) const;

    /// No id is given twice, whether or not an object takes it.
    int GetNextId(const std::string& sceneId);
    SceneObjectState& AddNewSceneObject(const std::string& sceneId, int id, const cfg::SceneObject& data,
                                        Point position, RotationType rotation);
    /// Puts the fresh state of another object under the id. The old state lasts until the end of the frame.
    SceneObjectState& EvolveSceneObject(const std::string& sceneId, int id, std::string_view evolveObjKey,
                                        Point position, RotationType rotation);
    void MoveSceneObject(const std::string& sceneId, int id, Point newPosition);
    /// Removes an object for good: one of the start layout does not come back either.
    void RemoveSceneObject(const std::string& sceneId, int id);

    /// Unlocks a plot of the current scene.
    void AddUnlockedZone(const std::string& id);
    std::vector<const SceneExpansionData*> GetExpansions(const std::string& sceneId, ExpansionStatus statusToReturn);

private:
    void AddComplexStartObjectsToDiff(const std::string& sceneId);
    Own<SceneObjectState>& UntouchedState(const std::string& sceneId, const StartSceneObject& object);
    SceneObjectState& AddSceneObjectToDiff(const std::string& sceneId, Own<SceneObjectState> state);

    PlayerState& _playerState;
    const ScenesRegistry& _data;
    /// The states of start objects that are not in the difference, by scene and id. One that enters it stays the same
    /// object, so that its model goes on writing into what is saved.
    std::map<std::pair<std::string, int>, Own<SceneObjectState>> _untouched;
    /// How many objects there are by key, or nothing since an object came or went. Conditions ask for dozens of counts
    /// at a time.
    mutable std::optional<std::unordered_map<std::string, int>> _counts;
};

}  // namespace game
