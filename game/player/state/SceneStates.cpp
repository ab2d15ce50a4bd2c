/*
 * Makes the state object that fits a scene object's type, fills it in, and carries settings over
 * when one state replaces another. One table links each type with its class and its maker, so that
 * creating a state and checking its class follow the same mapping.
 */
#include "game/player/state/SceneStates.h"

#include <typeinfo>

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/player/state/ProductionStates.h"

namespace game {
namespace {

struct StateClass {
    cfg::SceneObjectType Type;
    const std::type_info& Class;
    Own<SceneObjectState> (*Create)();
};

template <class State>
constexpr StateClass ClassFor(cfg::SceneObjectType type) {
    // The lambda captures nothing, so it converts to the plain function pointer that the constexpr
    // table needs.
    return {type, typeid(State), []() -> Own<SceneObjectState> { return Make<State>(); }};
}

const StateClass& StateClassOf(cfg::SceneObjectType type) {
    using enum cfg::SceneObjectType;
    static constexpr StateClass classes[] = {
        ClassFor<SceneObjectState>(Default),
        ClassFor<FarmFactoryState>(Factory),
        ClassFor<FarmFieldState>(Field),
        ClassFor<FarmPastureState>(Pasture),
        ClassFor<DecorState>(Decor),
        ClassFor<ConstructionSlotState>(ConstructionSpot),
        ClassFor<CommunalState>(Communal),
        ClassFor<FarmHouseState>(House),
        ClassFor<PreviewState>(Preview),
        ClassFor<TruckState>(Truck),
        ClassFor<SocialConstructionState>(SocialConstruction),
        ClassFor<BlockerState>(Trash),
        ClassFor<FarmAcademyState>(Academy),
    };
    const auto found = std::ranges::find(classes, type, &StateClass::Type);
    // A type without a row falls back to the first one, so the plain SceneObjectState has to stay
    // at the top.
    return found != std::end(classes) ? *found : classes[0];
}

}  // namespace

Own<SceneObjectState> SceneObjectStateFactory::Create(cfg::SceneObjectType type) {
    return StateClassOf(type).Create();
}

bool SceneObjectStateFactory::IsStateOf(const SceneObjectState& state, cfg::SceneObjectType type) {
    // Compares the exact dynamic class: a state of a class derived from the expected one doesn't
    // match.
    return typeid(state) == StateClassOf(type).Class;
}

Own<SceneObjectState> SceneObjectState::CreateDefaultState(int id, const cfg::SceneObject& sceneObject, Point position,
                                                           RotationType rotation,
                                                           std::optional<cfg::SceneObjectType> type,
                                                           std::string_view parentId) {
    Own<SceneObjectState> state = SceneObjectStateFactory::Create(type.value_or(sceneObject.Type));
    state->Id = id;
    state->Key = sceneObject.Id;
    state->Position = position;
    state->CurrentRotation = rotation;
    state->ParentId = parentId;
    // Runs last and is virtual, so the class made above reads its own part of the document with
    // id, key and place already set.
    state->InitState(sceneObject);
    return state;
}

const cfg::SceneObject* SceneObjectState::SceneObject() const {
    return DB::instance->GameData.FindSceneObject(Key);
}

bool SceneObjectState::TryGetSceneObject(const cfg::SceneObject*& sceneObject) const {
    sceneObject = SceneObject();
    return sceneObject != nullptr;
}

void SceneObjectState::MigrateState(const cfg::SceneObject& prevData, const SceneObjectState& prevState) {
    SelectedSkin = prevState.SelectedSkin;
    // The parent becomes the object that was replaced, not that object's own parent.
    ParentId = prevData.Id;
    // This state's own document decides: if it is lost or can't rotate, the rotation set at
    // creation stays.
    if (const cfg::SceneObject* data = SceneObject(); data && data->CanRotate)
        CurrentRotation = prevState.CurrentRotation;
}

void ConstructionSlotState::InitState(const cfg::SceneObject& /*sceneObject*/) {
    TimerState.Reset();
}

void CommunalState::MigrateState(const cfg::SceneObject& prevData, const SceneObjectState& prevState) {
    SceneObjectState::MigrateState(prevData, prevState);
    ParentStageId = prevData.Id;
}

}  // namespace game
