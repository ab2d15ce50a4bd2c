#pragma once

#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

/// The view of something that is being built.
class IBuilderView {
public:
    /// The node of the orb over it, at which hints point. Null while there is none.
    virtual Node* OrbTransform() const = 0;

protected:
    ~IBuilderView() = default;
};

}  // namespace game
