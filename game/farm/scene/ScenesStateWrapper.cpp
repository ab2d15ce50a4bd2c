#include "game/farm/scene/ScenesStateWrapper.h"

#include "engine/core/Errors.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/player/PlayerState.h"

namespace game {
namespace {

bool Mentions(const SceneDiffState& diff, int id) {
    return diff.SceneObjects.contains(id) || diff.RemovedStartObjects.contains(id);
}

/// The layout's own decorations are no purchases, whether they were moved or not.
bool IsGivenDecor(const SceneObjectState& state) {
    const cfg::SceneObject* data = DB::instance->GameData.FindSceneObject(state.Key);
    return state.Starting && data && data->Type == cfg::SceneObjectType::Decor;
}

std::unordered_map<std::string, int> CountByKey(const ScenesState& scenes, const ScenesRegistry& registry) {
    std::unordered_map<std::string, int> counts;
    for (const auto& [sceneId, diff] : scenes.ScenesDiff) {
        if (!registry.Scenes.Find(sceneId))
            continue;
        for (const auto& [id, state] : diff.SceneObjects) {
            if (state && !diff.RemovedStartObjects.contains(id) && !IsGivenDecor(*state))
                ++counts[state->Key];
        }
    }
    return counts;
}

}  // namespace

ScenesStateWrapper::ScenesStateWrapper(PlayerState& state, const ScenesRegistry& registry)
    : _playerState(state), _data(registry) {}

const SceneData& ScenesStateWrapper::Layout(const std::string& sceneId) const {
    const SceneData* scene = _data.Scenes.Find(sceneId);
    if (!scene)
        throw ContentError("{}: there is no scene '{}'", ScenesRegistry::Path, sceneId);
    return *scene;
}

const StartSceneObject* ScenesStateWrapper::FindStartObject(const std::string& sceneId, int id) const {
    const std::vector<StartSceneObject>& objects = Layout(sceneId).StartObjects;
    const auto found = std::ranges::find(objects, id, &StartSceneObject::Id);
    return found != objects.end() ? &*found : nullptr;
}

SceneDiffState& ScenesStateWrapper::AddSceneToDiff(const std::string& sceneId) {
    return _playerState.ScenesState.ScenesDiff[sceneId];
}

std::vector<SceneObjectState*> ScenesStateWrapper::GetSceneObjects(const std::string& sceneId) {
    AddComplexStartObjectsToDiff(sceneId);
    const SceneDiffState& diff = AddSceneToDiff(sceneId);
    std::vector<SceneObjectState*> states;
    for (const StartSceneObject& object : Layout(sceneId).StartObjects) {
        if (!Mentions(diff, object.Id))
            states.push_back(UntouchedState(sceneId, object).Get());
    }
    for (const auto& [id, state] : diff.SceneObjects) {
        if (state && state->Id == id && !diff.RemovedStartObjects.contains(id))
            states.push_back(state.Get());
    }
    return states;
}

void ScenesStateWrapper::AddComplexStartObjectsToDiff(const std::string& sceneId) {
    const SceneDiffState& diff = AddSceneToDiff(sceneId);
    const bool isFirstLoad = diff.SceneObjects.empty() && diff.RemovedStartObjects.empty();
    for (const StartSceneObject& object : Layout(sceneId).StartObjects) {
        const cfg::SceneObject& data = *object.SceneObjectData();
        const bool isDecor = data.Type == cfg::SceneObjectType::Decor;
        // A decoration is met here at every load, but pays only at the first.
        if (Mentions(diff, object.Id) || (isDecor && !isFirstLoad))
            continue;
        for (const cfg::ItemPile& pile : data.BuildingReward) {
            // Experience that no level has heard of would make a new player's first point a whole level.
            if (pile.Item.Id != InventoryManager::Experience().Id)
                InventoryManager::AddToState(_playerState.InventoryState, pile);
        }
        if (!isDecor)
            AddSceneObjectToDiff(sceneId, std::move(UntouchedState(sceneId, object)));
    }
}

Own<SceneObjectState>& ScenesStateWrapper::UntouchedState(const std::string& sceneId, const StartSceneObject& object) {
    Own<SceneObjectState>& state = _untouched[{sceneId, object.Id}];
    if (!state) {
        state = SceneObjectState::CreateDefaultState(object.Id, *object.SceneObjectData(), object.Position,
                                                     RotationType::Left);
        state->Starting = true;
    }
    return state;
}

bool ScenesStateWrapper::ContainsSceneObject(const std::string& sceneId, int id) const {
    const auto& diffs = _playerState.ScenesState.ScenesDiff;
    const auto diff = diffs.find(sceneId);
    return diff != diffs.end() && diff->second.SceneObjects.contains(id);
}

int ScenesStateWrapper::Count(const cfg::SceneObject& object) const {
    if (!_counts)
        _counts = CountByKey(_playerState.ScenesState, _data);
    const auto count = _counts->find(object.Id);
    return count != _counts->end() ? count->second : 0;
}

int ScenesStateWrapper::GetNextId(const std::string& sceneId) {
    SceneDiffState& diff = AddSceneToDiff(sceneId);
    const int first = Layout(sceneId).StartIdForDynamicObjects;
    int& last = diff.LastDynamicSceneObjectId;
    // The counter of a damaged save may point anywhere.
    do
        last = last < first || last == INT_MAX ? first : last + 1;
    while (Mentions(diff, last));
    return last;
}

SceneObjectState& ScenesStateWrapper::AddNewSceneObject(const std::string& sceneId, int id,
                                                        const cfg::SceneObject& data, Point position,
                                                        RotationType rotation) {
    return AddSceneObjectToDiff(sceneId, SceneObjectState::CreateDefaultState(id, data, position, rotation));
}

SceneObjectState& ScenesStateWrapper::EvolveSceneObject(const std::string& sceneId, int id,
                                                        std::string_view evolveObjKey, Point position,
                                                        RotationType rotation) {
    const cfg::SceneObject& data = DB::instance->GameData.GetSceneObject(evolveObjKey);
    AddSceneToDiff(sceneId).SceneObjects.erase(id);
    return AddNewSceneObject(sceneId, id, data, position, rotation);
}

SceneObjectState& ScenesStateWrapper::AddSceneObjectToDiff(const std::string& sceneId, Own<SceneObjectState> state) {
    const cfg::SceneObject& data = DB::instance->GameData.GetSceneObject(state->Key);
    SceneDiffState& diff = AddSceneToDiff(sceneId);
    SceneObjectState& added = *state;
    if (!diff.SceneObjects.try_emplace(added.Id, std::move(state)).second)
        throw std::logic_error(fmt::format("The farm has an object {} already", added.Id));
    _counts.reset();

    if (added.Id >= Layout(sceneId).StartIdForDynamicObjects)
        diff.LastDynamicSceneObjectId = std::max(diff.LastDynamicSceneObjectId, added.Id);
    if (data.Type == cfg::SceneObjectType::Communal)
        _playerState.BuildingsState.CommunalCapacity += data.CommunalData->CommunalCapacity;
    EventAggregator::instance->HandleStartObjectAddedToDiff(&added);
    return added;
}

void ScenesStateWrapper::MoveSceneObject(const std::string& sceneId, int id, Point newPosition) {
    SceneDiffState& diff = AddSceneToDiff(sceneId);
    if (const auto saved = diff.SceneObjects.find(id); saved != diff.SceneObjects.end()) {
        saved->second->Position = newPosition;
    } else if (const StartSceneObject* object = FindStartObject(sceneId, id); object && !Mentions(diff, id)) {
        Own<SceneObjectState> state = std::move(UntouchedState(sceneId, *object));
        state->Position = newPosition;
        AddSceneObjectToDiff(sceneId, std::move(state));
    }
}

void ScenesStateWrapper::RemoveSceneObject(const std::string& sceneId, int id) {
    SceneDiffState& diff = AddSceneToDiff(sceneId);
    diff.SceneObjects.erase(id);
    _counts.reset();
    if (FindStartObject(sceneId, id))
        diff.RemovedStartObjects.insert(id);
}

void ScenesStateWrapper::AddUnlockedZone(const std::string& id) {
    AddSceneToDiff(_playerState.ScenesState.CurrentScene).UnlockedExpansions.insert(id);
}

std::vector<const SceneExpansionData*> ScenesStateWrapper::GetExpansions(const std::string& sceneId,
                                                                         ExpansionStatus statusToReturn) {
    const SceneDiffState& diff = AddSceneToDiff(sceneId);
    std::vector<const SceneExpansionData*> plots;
    for (const auto& [id, plot] : Layout(sceneId).Expansions) {
        const auto status = diff.UnlockedExpansions.contains(id) ? ExpansionStatus::Unlocked : ExpansionStatus::Locked;
        if (statusToReturn == ExpansionStatus::All || statusToReturn == status)
            plots.push_back(&plot);
    }
    return plots;
}

}  // namespace game
