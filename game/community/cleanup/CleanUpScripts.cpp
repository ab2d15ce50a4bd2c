// What scripts can do to the clean-up event.

#include "game/community/LeaderboardManager.h"
#include "game/player/state/LeaderboardState.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

/// Leaves all its timers so many seconds, also those that had fewer.
void SpeedUpClean(float rest) {
    std::optional<CleanObjectsState>& state = LeaderboardManager::instance->State().CleanObjectsState;
    if (!state)
        return;
    for (const Own<CleanObjectState>& object : state->Objects) {
        for (std::optional<TimerState>* timer : {&object->CleanTimer, &object->SpawnTimer}) {
            if (*timer)
                (*timer)->SetElapsedSeconds((*timer)->TargetSeconds() - rest);
        }
    }
}

const LuaRegistrator cleanUpFunctions([](Script& script) { script.Register("SpeedUpClean", SpeedUpClean); });

}  // namespace
}  // namespace game
