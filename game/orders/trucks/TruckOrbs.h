#pragma once

#include "game/farm/orbs/TimeOrbs.h"

namespace game {

/// Over the parking place: how long until the next truck comes.
class UIOrbTruckTimer : public UIOrbTimerSpeedup {
    void UpdateProgress(float deltaTime) override;

    BOOST_DESCRIBE_CLASS(UIOrbTruckTimer, (UIOrbTimerSpeedup), (), (), ())
};

/// Over the parking place: a truck waits to be loaded, or has brought its pay.
class UIOrbTruckStatus : public UIWorldAttachableForMoving {
public:
    enum class TruckStatus { None, ReadyToPickup, ReadyToLoad };

    /// It is hidden for `None`, as it is at first.
    void SetStatus(TruckStatus status);

private:
    void Initialize() override;

    Ref<Node> _pickup, _load;

    BOOST_DESCRIBE_CLASS(UIOrbTruckStatus, (UIWorldAttachableForMoving), (), (), (_pickup, _load))
};

/// Over the truck of the event's director.
class UIOrbEventDirector : public UIOrbAbstractForBuilding {
    BOOST_DESCRIBE_CLASS(UIOrbEventDirector, (UIOrbAbstractForBuilding), (), (), ())
};

}  // namespace game
