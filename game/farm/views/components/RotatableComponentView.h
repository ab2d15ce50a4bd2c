#pragma once

#include "game/farm/views/components/BaseComponentView.h"

namespace game {

/// Lets the player turn an object that is carried.
class RotatableComponentView : public BaseComponentView {
public:
    /// Whether its model has anything to turn.
    bool CanRotate() const;
    /// Turns the object from left to right, or back.
    void Rotate();
};

}  // namespace game
