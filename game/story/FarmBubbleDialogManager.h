#pragma once

#include "game/Game.h"
#include "game/core/NotYet.h"

namespace cfg {
struct Worker;
}

namespace engine {
class Node;
}

namespace game {

class UIOrbFarmDialog;

/// Lets the people on the farm say something in passing.
class FarmBubbleDialogManager {
public:
    static void ShowBubbleDialog(Node& /*speaker*/, const cfg::Worker& /*look*/) {
        NotYet("story: a tapped worker makes a remark");
    }
    /// Over the speaker's child "Speech", if he has one. It stays until the caller hides it.
    static UIOrbFarmDialog* ShowCutsceneBubble(Node& speaker, std::string_view term);
};

}  // namespace game
