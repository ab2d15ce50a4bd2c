#pragma once

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

/// Notices when the farm is at rest: nobody touches it, and nothing moves but its idle life, for which half the frames
/// will do.
class FarmRest {
public:
    /// So many seconds after the last activity the farm is at rest: by then a house has stopped swaying under the
    /// finger.
    static constexpr float SecondsUntilRest = 2;

    /// Looks at the last frame, and says whether the farm is at rest. To be called after each.
    bool Notice();

private:
    bool IsAnythingGoingOn();

    double _lastActivity = 0;
    Vec2 _pointer{0};
    Vec3 _eye{0};
};

}  // namespace game
