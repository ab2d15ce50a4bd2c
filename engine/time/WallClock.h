#pragma once

#include <chrono>

#include "engine/core/Object.h"

namespace engine {

/// The device's clocks, for what goes on between frames and while the program is closed. Any thread may read them.
namespace WallClock {

/// The date and time that the device is set to. Its owner can set it to anything.
std::chrono::sys_time<std::chrono::nanoseconds> Now();
/// The time since some fixed moment. Nobody can set it, and it goes on while the device sleeps.
std::chrono::nanoseconds Uptime();

}  // namespace WallClock

/// While it lives, the device's clocks move only with the frames and when they are told to. There is one at a time.
class SimulatedWallClock : public Object {
public:
    explicit SimulatedWallClock(std::chrono::sys_seconds start);
    ~SimulatedWallClock() override;

    /// Lets time pass without a frame.
    void Advance(std::chrono::nanoseconds time);
    /// Sets the device's date, as its owner may do. No time passes.
    void SetDate(std::chrono::sys_seconds date);
};

}  // namespace engine
