#pragma once

#include <string_view>

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace cfg {
enum class FindTarget;
}

namespace game {

/// Shows the player where to go for something.
class FindManager : public BaseManager<FindManager> {
public:
    void FindTarget(cfg::FindTarget /*type*/, std::string_view /*id*/) { NotYet("story: point at a target"); }
};

}  // namespace game
