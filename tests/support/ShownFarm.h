#pragma once

#include "game/camera/FarmCamera.h"
#include "game/farm/scene/GroundPoints.h"
#include "tests/support/TestFarm.h"

namespace tests {

/// The whole farm with its views, seen from above the town's free ground.
struct ShownFarm : TestFarm {
    explicit ShownFarm(PlayerState state = NewGame()) : TestFarm(std::move(state)) {
        _session.EnterAtOnce("MainScene");
        FarmCamera::Instance->SetPosition(ToWorld(Lot) + Vec3(1.5f, 0, 1.5f));
        RunFrames(2);
    }

    static PlayerState NewGame() {
        const TestFarm forTheConfiguration;
        return PlayerState::LoadDefault();
    }

    auto& Held() { return State.InventoryState.Inventory; }

    /// A free place where a house is in the middle of the screen.
    static constexpr Point Lot{233, 201};
};

}  // namespace tests
