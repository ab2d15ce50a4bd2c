#pragma once

#include "engine/input/Pointer.h"
#include "game/Game.h"

namespace engine {
class ClipPlayer;
}

namespace game {

class BirdsVisual;

/// A tree of the scenery, which sways when it is tapped and may startle its birds.
class FarmTreeVisual : public Component, public ClickHandler {
    void OnPointerClick(const PointerEvent& event) override;

    OptionalRef<ClipPlayer> _animator;
    OptionalRef<BirdsVisual> Birds;

    BOOST_DESCRIBE_CLASS(FarmTreeVisual, (Component), (), (), (_animator, Birds))
};

}  // namespace game
