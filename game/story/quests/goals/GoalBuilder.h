#pragma once

#include "game/story/quests/goals/AbstractGoal.h"

namespace cfg {
struct QuestGoal;
}

namespace game::GoalBuilder {

/// What is saved of a goal that begins. `index` is its place in a daily quest, else -1.
SavedGoal Begin(const cfg::QuestGoal& goal, int index);
/// The rules of its kind, for a new goal and a loaded one alike. Throws a ContentError where its parameters don't suit.
Own<AbstractGoal> CreateGoal(SavedGoal& saved, std::string_view parentId);

}  // namespace game::GoalBuilder
