#pragma once

#include <string>
#include <vector>

#include "game/configuration/Catalogue.h"

/// Walks along `EvolutionObject`: a construction becomes a building, and a building its upgrade levels. Each stops at
/// the first object that it meets twice.
namespace game {

bool IsUpgradeLevel(const cfg::SceneObject& object);

/// All later stages of the object, in their order.
std::vector<const cfg::SceneObject*> GetSuccessors(const cfg::SceneObject& object);
/// The last stage of the object. With `ignoreLevels` it stops before the upgrade levels, at the building that is placed
/// when the object is bought.
const cfg::SceneObject& GetEndChildResult(const cfg::SceneObject& object, bool ignoreLevels = true);
/// Whether the object has this id, or evolves into one that has.
bool HasInEvolution(const cfg::SceneObject& object, std::string_view searchId);
/// The name of the nearest successor that has one; without any successor, the object's own.
const std::string& GetClosestChildLabel(const cfg::SceneObject& object);

/// The first object, by id, that evolves into this one. Null for none.
const cfg::SceneObject* FindParent(const cfg::SceneObject& object);
/// How far a building has been upgraded: 1 for the building itself, 2 for its first upgrade level, and so on.
int CountGrade(const cfg::SceneObject& object);
/// The building of which the object is an upgrade level, or the object itself.
const cfg::SceneObject& GetFirstGrade(const cfg::SceneObject& object);

}  // namespace game
