#pragma once

#include "game/player/save/Encoders.h"
#include "game/player/save/SavedValue.h"
#include "game/player/state/QuestStates.h"

/// How a save tells what a goal of a quest asks for: by a class for each kind of goal, whose members are what the
/// content calls parameters. Older saves have the kind and its parameters instead, as `SavedGoal` has them.
namespace game::SaveFormat {

/// Adds class and members to the object that is being written. False for a kind that has no class.
bool TryWriteGoalClass(const SavedGoal& goal, Encoder& out);
/// Fills in kind and parameters. Leaves them as they are where the save names no class.
void ReadGoalClass(const SavedValue& saved, SavedGoal& goal);

}  // namespace game::SaveFormat
