#pragma once

#include "game/interface/orbs/OrbKinds.h"

namespace game {

/// The sign over a plot that is for sale.
class UIOrbExpansion : public UIWorldAttachableForMoving {
public:
    /// It opens, whatever is asked of it from now on, and destroys itself.
    void PlayUnlockEffect();

    BOOST_DESCRIBE_CLASS(UIOrbExpansion, (UIWorldAttachableForMoving), (), (), ())
};

}  // namespace game
