#pragma once

#include <string_view>
#include <vector>

#include "engine/motion/clips/ClipPlayer.h"
#include "game/Game.h"

namespace game {

/// The small bees that fly out for a big one. Their clips are the loops "eat" and "sleep".
class BeesVisual : public Component {
public:
    /// Shows all bees in the loop, no two of them in step.
    void Show(std::string_view loop);
    void Hide();
    bool IsShown() const { return Bees.front()->GetNode()->IsActive(); }

private:
    std::vector<Ref<ClipPlayer>> Bees;

    BOOST_DESCRIBE_CLASS(BeesVisual, (Component), (), (), (Bees))
};

}  // namespace game
