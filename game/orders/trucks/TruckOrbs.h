#pragma once

#include "game/farm/orbs/TimeOrbs.h"

namespace game {

/// The orb over the truck yard that says how long until the next truck comes.
class UIOrbTruckTimer : public UIOrbTimerSpeedup {
    void UpdateProgress(float deltaTime) override;

    BOOST_DESCRIBE_CLASS(UIOrbTruckTimer, (UIOrbTimerSpeedup), (), (), ())
};

/// The orb over the truck yard that calls the player: a truck waits to be loaded, or has brought its pay.
class UIOrbTruckStatus : public UIWorldAttachableForMoving {
public:
    enum class TruckStatus { None, ReadyToPickup, ReadyToLoad };

    /// The orb is hidden for `None`, and until the first call.
    void SetStatus(TruckStatus status);

private:
    void Initialize() override;
    bool ShrinksWithTheFarm() const override { return true; }

    Ref<Node> _pickup, _load;

    BOOST_DESCRIBE_CLASS(UIOrbTruckStatus, (UIWorldAttachableForMoving), (), (), (_pickup, _load))
};

/// The orb over the visiting truck.
class UIOrbEventDirector : public UIOrbAbstractForBuilding {
    BOOST_DESCRIBE_CLASS(UIOrbEventDirector, (UIOrbAbstractForBuilding), (), (), ())
};

}  // namespace game
