/*
 * Keeps a hero's current task and the waiting ones on one continuous timeline. Functions that
 * insert a task behind the current one, or change the current one's end, recompute the start of
 * each waiting task from the end of its predecessor. EndCurrentIn() and Advance() need a current
 * task.
 */
#include "game/people/heroes/HeroQueue.h"

namespace game::HeroQueue {
namespace {

void ChainTimers(SceneCharacterState& hero) {
    int64_t start = hero.CurrentTask->Timer.EndsAt();
    for (HeroTaskState& task : hero.SubTasks) {
        task.Timer.StartAt(start, task.Timer.TargetSeconds(), 1);
        start = task.Timer.EndsAt();
    }
}

}  // namespace

bool IsIdle(const SceneCharacterState& hero) {
    return !hero.CurrentTask && hero.SubTasks.empty() && !hero.UpgradeInProgress && !hero.CleanEventInProgress;
}

bool IsFull(const SceneCharacterState& hero, int maxWaiting) {
    return hero.UpgradeInProgress || hero.CleanEventInProgress ||
           (hero.CurrentTask && std::ssize(hero.SubTasks) >= maxWaiting);
}

const HeroTaskState& Add(SceneCharacterState& hero, HeroTaskState task, bool inFront) {
    if (!hero.CurrentTask)
        return hero.CurrentTask.emplace(std::move(task));
    const auto added = hero.SubTasks.insert(inFront ? hero.SubTasks.begin() : hero.SubTasks.end(), std::move(task));
    ChainTimers(hero);
    return *added;
}

void EndCurrentIn(SceneCharacterState& hero, float seconds) {
    hero.CurrentTask->Timer.SetTarget(seconds);
    ChainTimers(hero);
}

void Advance(SceneCharacterState& hero) {
    // Ending an unfinished task now pulls the others forward. If it ends at 100 and the next lasts
    // 30, dropping it at 80 lets the next run from 80 to 110. If it is dropped at 110, the next
    // keeps its start at 100 and has 20 left.
    if (!hero.CurrentTask->Timer.IsDone())
        EndCurrentIn(hero, 0);
    hero.CurrentTask.reset();
    if (hero.SubTasks.empty())
        return;
    hero.CurrentTask = std::move(hero.SubTasks.front());
    hero.SubTasks.pop_front();
}

}  // namespace game::HeroQueue
