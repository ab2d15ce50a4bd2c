#pragma once

#include <chrono>

/// Stopwatches, one for each thing that is measured.
namespace game::ProfilingUtils {

/// One that is running already keeps its start.
void BeginStopWatch(const void* target);
/// The real time since it began. Throws a std::out_of_range if it never did.
std::chrono::duration<float> EndStopWatch(const void* target);

}  // namespace game::ProfilingUtils
