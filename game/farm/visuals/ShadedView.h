#pragma once

#include <vector>

#include "engine/draw/Visual.h"
#include "game/Game.h"

namespace game {

/// Shows a house dull and dark, under a busy sign, while it has no worker.
class ShadedView : public Component {
public:
    void UpdateShade(bool shade);

private:
    std::vector<Ref<Visual>> _views;
    OptionalRef<Node> _busySign;
    bool _shade = false;

    BOOST_DESCRIBE_CLASS(ShadedView, (Component), (), (), (_views, _busySign))
};

}  // namespace game
