#pragma once

#include "engine/time/WallClock.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/start/Session.h"
#include "tests/support/Support.h"

namespace tests {

using namespace game;

/// All managers on a state of their own, with neither window nor server, for as long as it lives. There is one at a
/// time. It can own a test's subscriptions and delayed calls. The configuration is the game's, read once for all tests,
/// unless the test has published one before.
class TestFarm : public Object {
protected:
    Session _session;

public:
    /// A Monday at noon.
    static constexpr std::chrono::sys_seconds StartDate =
        std::chrono::sys_days(std::chrono::year(2030) / 6 / 3) + std::chrono::hours(12);

    explicit TestFarm(PlayerState state = {});

    PlayerState& State;
    /// The time of day moves with the frames; `Time.Advance(2h)` lets it pass without any.
    SimulatedWallClock Time{StartDate};
};

}  // namespace tests
