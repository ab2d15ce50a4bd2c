#pragma once

#include <string>
#include <vector>

#include "game/core/EventPayloads.h"

namespace game {

class ScenesStateWrapper;

/// Makes a saved farm fit the content as it is today.
namespace SceneRepair {

/// Leaves one order board of today's kind, and unlocks the plots under objects that ask for it. What it removes from
/// the save it also takes out of `states`.
void VerifyState(ScenesStateWrapper& difference, const std::string& sceneId, std::vector<SceneObjectState*>& states);

/// Whether the object can stand on the farm: not if its kind never does, or its place is on no map.
bool IsLoadable(const SceneObjectState& state, const cfg::SceneObject& data);

/// The state itself or, where its object has become one of another type, a fresh one in its place.
SceneObjectState& WithRightClass(ScenesStateWrapper& difference, const std::string& sceneId, SceneObjectState& state,
                                 const cfg::SceneObject& data);

}  // namespace SceneRepair
}  // namespace game
