#pragma once

#include <vector>

#include "engine/draw/visuals/Visual.h"
#include "game/Game.h"

namespace game {

/// Shows all bodies of a house dull and dark, under a busy sign, while it has no worker.
class ShadedView : public Component {
public:
    void UpdateShade(bool shade);
    /// Call it when the house has put on another look.
    void Refresh();

private:
    OptionalRef<Node> _busySign;
    bool _shade = false;

    BOOST_DESCRIBE_CLASS(ShadedView, (Component), (), (), (_busySign))
};

}  // namespace game
