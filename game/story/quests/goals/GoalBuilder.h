#pragma once

#include "game/story/quests/goals/AbstractGoal.h"

namespace cfg {
struct QuestGoal;
}

namespace game::GoalBuilder {

/// Makes the saved record of a goal that begins. `index` is its place in a daily quest; a quest of the story gives -1.
SavedGoal Begin(const cfg::QuestGoal& goal, int index);
/// Makes the goal of a saved record, be it new or loaded. Throws a ContentError if the goal's parameters don't suit its
/// kind.
Own<AbstractGoal> CreateGoal(SavedGoal& saved, std::string_view parentId);

}  // namespace game::GoalBuilder
