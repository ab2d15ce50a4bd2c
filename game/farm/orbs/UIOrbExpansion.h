#pragma once

#include "game/interface/orbs/OrbKinds.h"

namespace game {

/// The sign over a plot that is for sale.
class UIOrbExpansion : public UIWorldAttachableForMoving {
public:
    /// The sign opens and destroys itself. Showing and hiding it has no effect any more.
    void PlayUnlockEffect();

private:
    bool ShrinksWithTheFarm() const override { return true; }

    BOOST_DESCRIBE_CLASS(UIOrbExpansion, (UIWorldAttachableForMoving), (), (), ())
};

}  // namespace game
