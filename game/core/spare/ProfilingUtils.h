// Not in use: the game measures nothing with these stopwatches.
#pragma once

#include <chrono>

/// Stopwatches, one for each thing that is measured.
namespace game::ProfilingUtils {

/// Starts the stopwatch of a target. One that is running already keeps its start.
void BeginStopWatch(const void* target);
/// Stops the stopwatch of a target, and gives the real time since its start. Throws a std::out_of_range if it was never
/// started.
std::chrono::duration<float> EndStopWatch(const void* target);

}  // namespace game::ProfilingUtils
