/*
 * Follows the evolution of scene objects in both directions. Forwards it goes from reference to
 * reference; backwards there is no link, so FindParent searches the loaded configuration, which
 * the grade functions therefore need. The results point to the documents themselves, not to
 * copies.
 */
#include "game/configuration/Evolution.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"

namespace game {
namespace {

using cfg::SceneObject;
using Chain = std::vector<const SceneObject*>;

/// The objects that `step` leads to from `start`, which is among them only if the way comes back to it.
template <class Step>
Chain Follow(const SceneObject& start, Step step) {
    Chain chain;
    // With A to B and B back to A, starting at A gives B, A and then stops, since B is already in
    // the chain.
    for (const SceneObject* next = step(start); next && std::ranges::count(chain, next) == 0; next = step(*next))
        chain.push_back(next);
    return chain;
}

Chain Successors(const SceneObject& object, bool ignoreLevels = false) {
    return Follow(object, [&](const SceneObject& from) {
        const SceneObject* next = from.EvolutionObject;
        // The walk ends before the first level instead of skipping it, so nothing behind a level
        // is reached either.
        return next && ignoreLevels && IsUpgradeLevel(*next) ? nullptr : next;
    });
}

Chain LowerGrades(const SceneObject& object) {
    // The step from a non-level gives null, so the chain ends with the building, and a
    // construction before it is not counted.
    return Follow(object, [](const SceneObject& from) { return IsUpgradeLevel(from) ? FindParent(from) : nullptr; });
}

const SceneObject& LastOr(const Chain& chain, const SceneObject& start) {
    return chain.empty() ? start : *chain.back();
}

}  // namespace

bool IsUpgradeLevel(const SceneObject& object) {
    return object.IsLevel.value_or(false);
}

Chain GetSuccessors(const SceneObject& object) {
    return Successors(object);
}

const SceneObject& GetEndChildResult(const SceneObject& object, bool ignoreLevels) {
    return LastOr(Successors(object, ignoreLevels), object);
}

bool HasInEvolution(const SceneObject& object, std::string_view searchId) {
    return object.Id == searchId || std::ranges::count(Successors(object), searchId, &SceneObject::Id) > 0;
}

const std::string& GetClosestChildLabel(const SceneObject& object) {
    const Chain successors = Successors(object);
    const auto named = std::ranges::find_if(successors, [](const SceneObject* each) { return !each->Name.empty(); });
    // If there are successors but none has a name, the result is the last one's empty name.
    return named != successors.end() ? (*named)->Name : LastOr(successors, object).Name;
}

const SceneObject* FindParent(const SceneObject& object) {
    for (const SceneObject& other : DB::instance->GameData.GetSceneObjects()) {
        // Addresses are compared, so a copy of a document has no parent.
        if (other.EvolutionObject == &object)
            return &other;
    }
    return nullptr;
}

int CountGrade(const SceneObject& object) {
    // For the second level the chain is first level, building: 1 + 2 = 3.
    return 1 + static_cast<int>(LowerGrades(object).size());
}

const SceneObject& GetFirstGrade(const SceneObject& object) {
    return LastOr(LowerGrades(object), object);
}

}  // namespace game
