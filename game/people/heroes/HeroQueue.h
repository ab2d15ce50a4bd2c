#pragma once

#include "game/player/state/HeroStates.h"

/// The timed tasks of one hero. Each timer keeps the task's own length and starts at the moment when the one before it
/// ends. So `Remaining` is the whole wait for a task, and the queue runs on while the game is closed.
namespace game::HeroQueue {

bool IsIdle(const SceneCharacterState& hero);
/// Whether no further task can wait. That is so, too, while the hero has a job that is no timed task.
bool IsFull(const SceneCharacterState& hero, int maxWaiting);

/// Makes a task the current one; if there is one, the last or the first of those that wait. Returns it in its place.
const HeroTaskState& Add(SceneCharacterState& hero, HeroTaskState task, bool inFront);
/// Lets the current task end in so many seconds from now. Those that wait move along.
void EndCurrentIn(SceneCharacterState& hero, float seconds);
/// Drops the current task, done or not, and makes the next one current.
void Advance(SceneCharacterState& hero);

}  // namespace game::HeroQueue
