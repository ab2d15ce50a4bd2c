#include "game/farm/scene/SceneRepair.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/scene/ScenesStateWrapper.h"
#include "game/player/state/SceneStates.h"

namespace game::SceneRepair {
namespace {

using Type = cfg::SceneObjectType;

constexpr std::string_view FormerOrderBoard = "OrderBoard";
constexpr std::string_view OrderBoard = "post_new";

bool UnlocksItsPlot(const cfg::SceneObject& data) {
    return data.UnlockExpansion && data.Type != Type::Decor && data.Type != Type::Trash && data.Type != Type::Preview;
}

}  // namespace

void VerifyState(ScenesStateWrapper& difference, const std::string& sceneId, std::vector<SceneObjectState*>& states) {
    int newestBoard = INT_MIN;
    for (const SceneObjectState* state : states) {
        if (state->Key == OrderBoard)
            newestBoard = std::max(newestBoard, state->Id);
    }
    std::erase_if(states, [&](const SceneObjectState* state) {
        const bool isSpare = state->Key == FormerOrderBoard || (state->Key == OrderBoard && state->Id != newestBoard);
        if (isSpare)
            difference.RemoveSceneObject(sceneId, state->Id);
        return isSpare;
    });

    for (const SceneObjectState* state : states) {
        const cfg::SceneObject* data = DB::instance->GameData.FindSceneObject(state->Key);
        if (!data || !UnlocksItsPlot(*data))
            continue;
        const Area footprint = FootprintOf(*data, state->Position, state->CurrentRotation);
        if (const std::optional<std::string> plot = ExpansionsManager::instance->FindExpansion(footprint, false))
            difference.AddUnlockedZone(*plot);
    }
}

bool IsLoadable(const SceneObjectState& state, const cfg::SceneObject& data) {
    return data.Type != Type::Default && data.Type != Type::Preview && AnyMap.Contains(state.Position);
}

SceneObjectState& WithRightClass(ScenesStateWrapper& difference, const std::string& sceneId, SceneObjectState& state,
                                 const cfg::SceneObject& data) {
    if (SceneObjectStateFactory::IsStateOf(state, data.Type))
        return state;
    SceneObjectState& fresh =
        difference.EvolveSceneObject(sceneId, state.Id, data.Id, state.Position, state.CurrentRotation);
    fresh.MigrateState(data, state);
    return fresh;
}

}  // namespace game::SceneRepair
