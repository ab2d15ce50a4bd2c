#include "engine/time/WallClock.h"

#include <atomic>
#include <ctime>

#include "engine/time/Clock.h"

namespace engine {
namespace {

using namespace std::chrono;

std::atomic<bool> isSimulated = false;
std::atomic<nanoseconds> simulatedUptime;
std::atomic<sys_time<nanoseconds>> simulatedStart;  // the date at an uptime of zero

}  // namespace

sys_time<nanoseconds> WallClock::Now() {
    return isSimulated ? simulatedStart.load() + simulatedUptime.load() : system_clock::now();
}

nanoseconds WallClock::Uptime() {
    if (isSimulated)
        return simulatedUptime;
    // This is not the steady clock, which stands still while the device sleeps.
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return seconds(time.tv_sec) + nanoseconds(time.tv_nsec);
}

SimulatedWallClock::SimulatedWallClock(sys_seconds start) {
    simulatedUptime = WallClock::Uptime();
    SetDate(start);
    isSimulated = true;
    Clock::OnTick().Add(this, [this](float deltaTime) { Advance(round<nanoseconds>(duration<double>(deltaTime))); });
}

SimulatedWallClock::~SimulatedWallClock() {
    isSimulated = false;
}

void SimulatedWallClock::Advance(nanoseconds time) {
    simulatedUptime = simulatedUptime.load() + time;
}

void SimulatedWallClock::SetDate(sys_seconds date) {
    simulatedStart = date - simulatedUptime.load();
}

}  // namespace engine
