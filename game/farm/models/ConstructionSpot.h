#pragma once

#include "game/farm/models/IBuilder.h"
#include "game/farm/models/SceneObjectBase.h"

namespace game {

class TimerState;
struct ConstructionSlotState;

/// The site on which a bought building goes up. Its time runs from the purchase, also while the game is closed.
class ConstructionSpot : public SceneObjectBase, public IBuilder {
public:
    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;
    ConstructionSlotState& ConstructionState() const;

    int ObjectId() const override { return Id(); }
    bool IsReady() const override;
    /// Seconds until the building is ready.
    float TimeLeft() const;
    /// The share of the building time that is over, from 0 to 1.
    double Progress() const;

    /// Takes gems for the time that is left, and ends it. The first lessons get it for nothing.
    ConstructionPayment TrySpeedUp();
    /// Ends the building time for nothing.
    void SpeedUp();
    /// Turns into the finished building.
    void Complete(bool fromSpeedup);

private:
    TimerState& Timer() const;
};

}  // namespace game
