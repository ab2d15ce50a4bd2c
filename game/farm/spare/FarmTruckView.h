// Spare: no vehicle of the game drives by way points.
#pragma once

#include <string>
#include <vector>

#include "engine/draw/visuals/Particles.h"
#include "game/farm/spare/WayPointNavigator.h"

namespace game {

/// How a truck on the way points looks. Its animator has the bool "Shown" and the trigger "Action".
class FarmTruckVisual : public Component {
public:
    static constexpr float HideAnimDuration = 2;

    OptionalRef<Node> ParkingEffectParent;
    std::vector<Ref<Node>> ParkingEffects, ParkingEffectsBackward;

    void Show() { SetShown(true, 0.8f); }
    void Hide() { SetShown(false, 0.5f); }
    void PlayBlink();
    void BeTouched();
    void ShowParkingEffect(bool isShow, bool backward, bool destroy);
    /// How long the dust stays after the truck has stopped.
    static float GetParkingEffectDelayTime() { return 2; }

private:
    void SetShown(bool isShown, float secondsToBlink);

    OptionalRef<Particles> _blinkVfx;
    bool _parkingEffectIsPlaying = false;

    BOOST_DESCRIBE_CLASS(FarmTruckVisual, (Component), (ParkingEffectParent, ParkingEffects, ParkingEffectsBackward),
                         (), (_blinkVfx))
};

/// A truck that the `WayPointNavigator` of its node drives; its `FarmTruckVisual` lies below.
class FarmTruckView : public Component {
public:
    static constexpr float AfterCollisionPauseDuration = 1;

    int TruckId = 0;
    std::string DriverId;
    bool HasArrived = false;
    /// Of two trucks that meet, the lower in the queue goes first, and of equals the earlier.
    int QueueOrder = -1;
    float TimeOrder = 0;

    WayPointNavigator& Navigator() const;
    FarmTruckVisual& Visual() const;
    bool IsMoving() const { return Navigator().IsMoving(); }
    bool IsPaused() const { return Navigator().IsPaused(); }
    /// Call it while the truck touches another one. It waits if the other may go first.
    void HandleTriggerStay(const FarmTruckView& other);

private:
    void Enabled() override;
    void TruckFinished();
    void NavigatorOnChangeWayPoint(WayPoint& point);

    BOOST_DESCRIBE_CLASS(FarmTruckView, (Component), (), (), ())
};

}  // namespace game
