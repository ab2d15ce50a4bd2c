#pragma once

#include <optional>

#include "game/Game.h"
#include "game/player/state/FindState.h"

namespace cfg {
enum class HintTypes;
}

namespace game {

enum class PointerType {
    UI,        ///< the hand on a control, above all windows
    World,     ///< the arrow over a point of the farm
    WorldOrb,  ///< the hand on an orb
    UIOrb,     ///< the hand on a control within an orb
};

/// What a finder is asked for, and what `OnFinderFinished` tells of. Without a `HintType`, the find was not begun by a
/// hint.
struct FindStateHint : FindStateBase {
    std::optional<cfg::HintTypes> HintType;
};

}  // namespace game
