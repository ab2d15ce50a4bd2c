/*
 * Runs the farm's objects from loading to removal and keeps three records in step: the saved state
 * behind `_stateWrapper`, the owning map `_objectsById` and the ordered list `_sceneObjects`.
 * `Initialize` must come first, since nearly everything else reads what it sets up; the
 * scene-loaded event then leads to `LoadScene`, which creates the models and their views. New,
 * loaded and evolved objects all pass through `CreateSceneObject`, and removed and evolved ones
 * through `TakeOffTheScene`. Both make the tile grid forget what it knew.
 */
#include "game/farm/SceneManager.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/farm/scene/SceneRepair.h"
#include "game/farm/scene/ScenesStateWrapper.h"
#include "game/farm/scene/TileGrid.h"
#include "game/farm/scene/ZonesManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/player/PlayerState.h"

namespace game {

/// Marks the node below which the farm is built.
class FarmRoot : public Component {
    BOOST_DESCRIBE_CLASS(FarmRoot, (Component), (), (), ())
};
COMPONENT(FarmRoot)

namespace {

/// Without its template an object is invisible, but can still be tapped and moved.
Node& InstantiateOrEmpty(const std::string& path, Node& parent) {
    if (Node* node = Instantiate(path, &parent))
        return *node;
    Node* empty = Node::Create(path, &parent);
    Node::Create("Offset", empty);
    return *empty;
}

}  // namespace

// Constructor and destructor are defined here because the header only forward-declares the types
// held by `unique_ptr`, and destroying those needs the complete types.
SceneManager::SceneManager() = default;
SceneManager::~SceneManager() = default;

void SceneManager::Initialize(PlayerState& state) {
    const ScenesRegistry& registry = DB::instance->Scenes;
    SearchRange = DB::instance->GameData.SceneObjectSettings().BuildingPlaceSearchRange;
    _state = &state.ScenesState;
    // A save may name a scene that the registry does not have. This has to be settled before the
    // lines below ask for `CurrentScene()`.
    if (!registry.Scenes.Find(_state->CurrentScene))
        _state->CurrentScene = registry.DefaultScene;

    _stateWrapper = std::make_unique<ScenesStateWrapper>(state, registry);
    _sceneData = &_stateWrapper->Layout(CurrentScene());
    ZonesManager::Create()->Initialize(*_sceneData);
    ExpansionsManager::Create()->Initialize(_stateWrapper->AddSceneToDiff(CurrentScene()), *_sceneData);
    // The grid receives the object list while it is still empty. Whoever changes the list or an
    // object's place later must call `Forget`.
    _grid = std::make_unique<TileGrid>(*_sceneData, _sceneObjects);
    _edit = Make<EditSession>();
    UIManager::instance->AddActivity(Activity::Building, this, [this] { return CurrentGameMode() != GameMode::Game; });

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnSceneLoaded.Add(this, &SceneManager::LoadScene);
    hub.OnEvolved.Add(this, &SceneManager::SceneObjectEvolved);
    hub.OnExpansionUnlocked.Add(this, [this](Expansion* plot) { _stateWrapper->AddUnlockedZone(plot->Id()); });
}

void SceneManager::TearDown() {
    // The list holds plain pointers into the map, so it is emptied before the map lets go of the
    // models.
    _sceneObjects.clear();
    _objectsById.clear();
    _edit.Reset();
    if (ExpansionsManager::instance)
        ExpansionsManager::instance->TearDown();
    if (ZonesManager::instance)
        ZonesManager::instance->TearDown();
    BaseManager::TearDown();
}

const std::string& SceneManager::CurrentScene() const {
    return _state->CurrentScene;
}

int SceneManager::UserInitialExpansionsVersion() const {
    return _state->ExpansionsVersion;
}

GameMode SceneManager::CurrentGameMode() const {
    // There is no edit session before `Initialize` or after `TearDown`; the mode then counts as
    // `Game`. `SetGameMode` has no such fallback and needs the session.
    return _edit ? _edit->CurrentGameMode() : GameMode::Game;
}

void SceneManager::SetGameMode(GameMode mode) {
    _edit->SetGameMode(mode);
}

void SceneManager::LoadScene() {
    if (const FarmRoot* root = FindAnywhere<FarmRoot>()) {
        Instantiate("Scenes/" + CurrentScene() + ".prefab", root->GetNode());
        // Must exist before `LoadSceneObjects`, because `CreateView` makes no view without it.
        _viewsRoot = Node::Create("Objects", root->GetNode());
        ExpansionsManager::instance->PostInitialize();
        LoadSceneObjects();
        ExpansionsManager::instance->Load(Node::Create("Land", root->GetNode()));
    }
    // `LoadSceneObjects` sets this too, but it is skipped when the scene has no `FarmRoot`. Such a
    // farm also counts as loaded and is announced.
    _hasLoaded = true;
    EventAggregator::instance->HandleSceneInitialized();
}

void SceneManager::LoadSceneObjects() {
    std::vector<SceneObjectState*> states = _stateWrapper->GetSceneObjects(CurrentScene());
    // Reads and clears the flag in one step, so a requested check runs once and not again at the
    // next load.
    if (std::exchange(_state->NeedVerify, false)) {
        SceneRepair::VerifyState(*_stateWrapper, CurrentScene(), states);
        EventAggregator::instance->HandleSceneObjectsVerified();
    }

    for (SceneObjectState* state : states) {
        const cfg::SceneObject* data = GetDataByName(state->Key);
        // If two saved states share an id, the first one is created and the later one counts as
        // failed.
        if (data && SceneRepair::IsLoadable(*state, *data) && !_objectsById.contains(state->Id)) {
            CreateSceneObject(SceneRepair::WithRightClass(*_stateWrapper, CurrentScene(), *state, *data), *data, false);
            continue;
        }
        spdlog::warn("The saved object {}, a '{}', cannot stand on the farm; it stays in the save", state->Id,
                     state->Key);
        ++_sceneObjectsFailedToLoad;
    }
    _hasLoaded = true;
}

// Needs an id that is not in use on the farm: a second object with the same id would replace the
// first in the map, while the list kept its pointer. Model, list and grid are up to date before
// anyone is told, so listeners can already look the object up.
SceneObjectBase& SceneManager::CreateSceneObject(SceneObjectState& state, const cfg::SceneObject& data,
                                                 bool initialCreation) {
    Own<SceneObjectBase> created = SceneObjectFactory::Create(data.Type);
    SceneObjectBase& model = *created;
    model.Initialize(state, data);
    _objectsById[state.Id] = std::move(created);
    _sceneObjects.push_back(&model);
    _grid->Forget();
    ++_sceneObjectsLoaded;

    if (initialCreation)
        EventAggregator::instance->HandleNewSceneObject(&model);
    // Listeners may remove the object during the announcement above, during the view's set-up or
    // in the event below. `IsAlive` is therefore asked anew after each of these.
    if (SceneObjectView* view = model.IsAlive() ? CreateView(model, data.Type, initialCreation) : nullptr) {
        EventAggregator::instance->HandleObjectViewCreated(&model, view, initialCreation);
        if (model.IsAlive())
            view->PostInitialize();
    }
    return model;
}

SceneObjectView* SceneManager::CreateView(SceneObjectBase& model, cfg::SceneObjectType type, bool initialCreation) {
    if (!_viewsRoot)
        return nullptr;
    Node& node = InstantiateOrEmpty(model.VisualPrefab(), *_viewsRoot);
    node.SetPosition(ToWorld(model.Position()));
    node.SetName(fmt::format("so id: '{}' {}", model.Id(), node.Name()));
    // The factory may give no view for a type; the node stays, and the model goes on without a
    // view.
    model._view = SceneObjectViewFactory::Create(type, node);
    if (model._view)
        model._view->Initialize(model, initialCreation);
    return model.IsAlive() ? model.View() : nullptr;
}

// Writes the state first, since the model is built on it. The caller supplies an unused id, such
// as one from `GetNextDynamicId`.
SceneObjectBase& SceneManager::AddObject(int id, const cfg::SceneObject& data, Point position, RotationType rotation) {
    return CreateSceneObject(_stateWrapper->AddNewSceneObject(CurrentScene(), id, data, position, rotation), data,
                             true);
}

// Replaces an object by its next stage, and expects that `EvolutionObject` is set. The old one
// leaves first, because its successor takes over its ground and often its id.
void SceneManager::SceneObjectEvolved(SceneObjectBase* object) {
    const cfg::SceneObject& next = *object->Data().EvolutionObject;
    const SceneObjectState& before = object->State();
    TakeOffTheScene(*object);

    // The start layout keeps its ids for what it began with.
    int id = before.Id;
    // A start object with id 7 is removed from the save under 7, and its successor gets a fresh
    // id. An object that is not in the start layout keeps its id through the evolution.
    if (_stateWrapper->FindStartObject(CurrentScene(), id)) {
        _stateWrapper->RemoveSceneObject(CurrentScene(), id);
        id = GetNextDynamicId();
        object->HandIdOver(id);
    }
    SceneObjectState& state =
        _stateWrapper->EvolveSceneObject(CurrentScene(), id, next.Id, before.Position, before.CurrentRotation);
    // Carries the old progress over before the new model is initialized with this state. Listeners
    // hear of the new object first and of the finished evolution afterwards.
    state.MigrateState(object->Data(), before);
    EventAggregator::instance->HandleFinishEvolve(&CreateSceneObject(state, next, true));
}

void SceneManager::RemoveObject(SceneObjectBase& object) {
    // Makes a second removal harmless. It also compares the object itself, not just the id: after
    // an evolution that kept id 40, a late call with the old model must not delete the successor's
    // state.
    if (GetObjectById(object.Id()) != &object)
        return;
    TakeOffTheScene(object);
    _stateWrapper->RemoveSceneObject(CurrentScene(), object.Id());
}

// Leaves the save alone, so that `RemoveObject` can delete the state and `SceneObjectEvolved` can
// replace it. The edit session lets go first, while the object is still on the farm.
void SceneManager::TakeOffTheScene(SceneObjectBase& object) {
    _edit->LetGoOf(&object);
    object.LeaveScene();
    if (object.View())
        object.View()->Remove();
    std::erase(_sceneObjects, &object);
    _objectsById.erase(object.Id());
    _grid->Forget();
}

void SceneManager::MoveObject(int id, Point newPosition) {
    const SceneObjectBase* object = GetObjectById(id);
    if (!object)
        return;
    // The facing is taken from the model, as the caller passes only a position. An unknown id
    // changes nothing.
    object->State().CurrentRotation = object->CurrentRotation();
    _stateWrapper->MoveSceneObject(CurrentScene(), id, newPosition);
    _grid->Forget();
}

int SceneManager::GetNextDynamicId() {
    return _stateWrapper->GetNextId(CurrentScene());
}

bool SceneManager::ObjectStateExists(int id) const {
    return _stateWrapper->ContainsSceneObject(CurrentScene(), id);
}

bool SceneManager::IsBuiltByPlayer(int id) const {
    return ObjectStateExists(id) && !_stateWrapper->FindStartObject(DB::instance->Scenes.DefaultScene, id);
}

SceneObjectBase* SceneManager::GetObjectById(int id) const {
    const auto found = _objectsById.find(id);
    return found != _objectsById.end() ? found->second.Get() : nullptr;
}

// Searches the list from the front, so among several objects of one kind the one created first is
// found; null if there is none.
SceneObjectBase* SceneManager::GetObjectByDataId(std::string_view id) const {
    const auto found = std::ranges::find(_sceneObjects, id, &SceneObjectBase::DataId);
    return found != _sceneObjects.end() ? *found : nullptr;
}

std::vector<SceneObjectView*> SceneManager::SceneObjectViews() const {
    return GetObjectViewsByType<SceneObjectView>();
}

std::vector<SceneObjectView*> SceneManager::GetEvolvableObjectViewsByDataId(std::string_view id) const {
    // Objects without a view drop out, because `Select` skips null.
    return Select<SceneObjectView>(
        [id](SceneObjectBase* model) { return HasInEvolution(model->Data(), id) ? model->View() : nullptr; });
}

// Null for an unknown name, which `LoadSceneObjects` relies on to pass over lost content.
const cfg::SceneObject* SceneManager::GetDataByName(std::string_view dataName) {
    return DB::instance->GameData.FindSceneObject(dataName);
}

}  // namespace game
