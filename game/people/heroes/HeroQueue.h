#pragma once

#include "game/player/state/HeroStates.h"

/// The timed tasks of one hero. Each timer keeps the task's own length and starts at the moment when the one before it
/// ends. So `Remaining` is the whole wait for a task, and the queue runs on while the game is closed.
namespace game::HeroQueue {

bool IsIdle(const SceneCharacterState& hero);
/// Also while he has a job that is no timed task.
bool IsFull(const SceneCharacterState& hero, int maxWaiting);

/// Gives the task in its place: as the current one if there is none, else as the last or the first that waits.
const HeroTaskState& Add(SceneCharacterState& hero, HeroTaskState task, bool inFront);
/// Gives the current task another length from now on. Those that wait follow.
void EndCurrentIn(SceneCharacterState& hero, float seconds);
/// Drops the current task, done or not, and makes the next one current.
void Advance(SceneCharacterState& hero);

}  // namespace game::HeroQueue
