#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/Grid.h"
#include "game/core/RotationType.h"
#include "game/farm/models/SceneObjectBase.h"

namespace engine {
class Node;
}

namespace game {

class EditSession;
class ScenesStateWrapper;
class TileGrid;
struct SceneData;
struct ScenesState;

/// Keeps the objects of the farm, each as a saved state, a model with its rules, and a view.
///
/// The farm is the start layout plus the saved `Difference`. The `Grid` says where something may stand, `Edit` is the
/// player moving or placing it, and ObjectCounts.h counts. In a farm that is loaded without a scene, models have no
/// views.
class SceneManager : public BaseManager<SceneManager> {
public:
    using GameMode = game::GameMode;

    SceneManager();
    ~SceneManager() override;

    void Initialize(PlayerState& state) override;
    void TearDown() override;

    ScenesStateWrapper& Difference() const { return *_stateWrapper; }
    TileGrid& Grid() const { return *_grid; }
    EditSession& Edit() const { return *_edit; }

    const std::string& CurrentScene() const;
    const SceneData& CurrentSceneData() const { return *_sceneData; }
    /// The version of the plots' layout with which the player began.
    int UserInitialExpansionsVersion() const;

    GameMode CurrentGameMode() const;
    void SetGameMode(GameMode mode);

    /// Whether holding an object picks it up.
    bool LongTapEnabled = true;
    /// How many rings of tiles are searched for a new building's place.
    int SearchRange = 0;

    // Loading

    /// Builds landscape, objects and plots below the scene's `<FarmRoot/>`, if it has one. Runs on `OnSceneLoaded`.
    void LoadScene();
    /// Creates every object of the saved farm. One that the content has lost is logged, and stays in the save.
    void LoadSceneObjects();
    bool HasSceneObjectsLoaded() const { return _hasLoaded; }
    int SceneObjectsFailedToLoad() const { return _sceneObjectsFailedToLoad; }

    // Coming and going

    /// Puts a new object on the farm and into the save. It asks neither for a price nor whether the place is free.
    SceneObjectBase& AddObject(int id, const cfg::SceneObject& data, Point position, RotationType rotation);
    /// Takes an object off the farm and out of the save.
    void RemoveObject(SceneObjectBase& object);
    /// Saves the place, and how the object faces now.
    void MoveObject(int id, Point newPosition);
    /// Reserves the id of a new object.
    int GetNextDynamicId();
    bool ObjectStateExists(int id) const;
    /// Whether the player has put the object there. The others are those with which the farm began.
    bool IsBuiltByPlayer(int id) const;

    /// Gives a model its view, if the farm is shown. The caller ends with the view's `PostInitialize`.
    SceneObjectView* CreateView(SceneObjectBase& model, cfg::SceneObjectType type, bool initialCreation);

    // Look-ups, in the order in which the objects came. A "data id" is the id of an object's document.

    /// All objects of the farm. The list changes when objects come and go.
    const std::vector<SceneObjectBase*>& SceneObjects() const { return _sceneObjects; }
    std::vector<SceneObjectView*> SceneObjectViews() const;

    SceneObjectBase* GetObjectById(int id) const;
    SceneObjectBase* GetObjectByDataId(std::string_view id) const;
    SceneObjectView* GetObjectView(const SceneObjectBase* model) const { return model ? model->View() : nullptr; }
    SceneObjectView* GetObjectViewById(int id) const { return GetObjectView(GetObjectById(id)); }
    SceneObjectView* GetObjectViewByDataId(std::string_view id) const { return GetObjectView(GetObjectByDataId(id)); }
    /// The views of objects that have this id, or will evolve into one that has.
    std::vector<SceneObjectView*> GetEvolvableObjectViewsByDataId(std::string_view id) const;
    static const cfg::SceneObject* GetDataByName(std::string_view dataName);

    template <class T>
    std::vector<T*> GetObjectsByType() const {
        return Select<T>([](SceneObjectBase* model) { return model; });
    }
    template <class T>
    std::vector<T*> GetObjectViewsByType() const {
        return Select<T>([](SceneObjectBase* model) { return model->View(); });
    }
    template <class T = SceneObjectBase>
    std::vector<T*> GetObjectsByDataId(std::string_view id) const {
        return Select<T>([id](SceneObjectBase* model) { return model->DataId() == id ? model : nullptr; });
    }
    template <class T = SceneObjectView>
    std::vector<T*> GetObjectViewsByDataId(std::string_view id) const {
        return Select<T>([id](SceneObjectBase* model) { return model->DataId() == id ? model->View() : nullptr; });
    }

    // Nothing calls these at present.

    int SceneObjectsNeedToLoad() const { return _sceneObjectsLoaded + _sceneObjectsFailedToLoad; }
    int SceneObjectsLoaded() const { return _sceneObjectsLoaded; }

private:
    template <class T, class Pick>
    std::vector<T*> Select(Pick pick) const {
        std::vector<T*> found;
        for (SceneObjectBase* model : _sceneObjects) {
            if (T* match = dynamic_cast<T*>(pick(model)))
                found.push_back(match);
        }
        return found;
    }

    /// The answer may be gone from the farm already: whoever hears of a new object may remove it at once.
    SceneObjectBase& CreateSceneObject(SceneObjectState& state, const cfg::SceneObject& data, bool initialCreation);
    void TakeOffTheScene(SceneObjectBase& object);
    void SceneObjectEvolved(SceneObjectBase* object);

    ScenesState* _state = nullptr;
    const SceneData* _sceneData = nullptr;
    std::unique_ptr<ScenesStateWrapper> _stateWrapper;
    std::unique_ptr<TileGrid> _grid;
    Own<EditSession> _edit;
    std::unordered_map<int, Own<SceneObjectBase>> _objectsById;
    std::vector<SceneObjectBase*> _sceneObjects;
    Ref<Node> _viewsRoot;
    bool _hasLoaded = false;
    int _sceneObjectsLoaded = 0;
    int _sceneObjectsFailedToLoad = 0;
};

}  // namespace game
