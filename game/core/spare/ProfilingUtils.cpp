/*
 * Keeps start times in a map, with the target's address as a mere key. A target has to be begun
 * before it is ended, and ending it forgets its start.
 */
#include "game/core/spare/ProfilingUtils.h"

#include <map>

namespace game::ProfilingUtils {
namespace {

using std::chrono::steady_clock;

std::map<const void*, steady_clock::time_point> stopwatches;

}  // namespace

void BeginStopWatch(const void* target) {
    stopwatches.try_emplace(target, steady_clock::now());
}

std::chrono::duration<float> EndStopWatch(const void* target) {
    const steady_clock::time_point start = stopwatches.at(target);
    stopwatches.erase(target);
    return steady_clock::now() - start;
}

}  // namespace game::ProfilingUtils
