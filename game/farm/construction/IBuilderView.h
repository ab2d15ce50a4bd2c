#pragma once

#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

/// The view of something that is being built.
class IBuilderView {
public:
    /// What a hint points at. None while it has no orb.
    virtual Node* OrbTransform() const = 0;

protected:
    ~IBuilderView() = default;
};

}  // namespace game
