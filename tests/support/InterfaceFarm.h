#pragma once

#include "engine/assets/Files.h"
#include "engine/scene/Scene.h"
#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "tests/support/Interface.h"
#include "tests/support/TestFarm.h"

namespace tests {

/// A `TestFarm` with the game's interface and a camera, in the player's hands.
class InterfaceFarm : public TestFarm {
public:
    InterfaceFarm() {
        Files::MountText("scenes/Bare.xml", R"(<Node>
            <FarmCamera _minCameraPosition="0 0 0" _maxCameraPosition="9 0 9">
              <Camera name="Camera" rotation="47.4 45 0"/>
            </FarmCamera>
            <Use template="scenes/Interface"/></Node>)");
        _session.EnterAtOnce("Bare");
        RunFrames();
    }

    /// Runs frames for long enough for any overlay to open or to close.
    static void Settle() { RunFrames(3, Clock::LongestFrame); }
    static void TapOn(const Component* overlay, std::string_view name) {
        Tap(PixelsOf(overlay->GetNode()->FindDeep(name)).Center());
    }

    UIManager& Manager = *UIManager::instance;
    EventAggregator& Hub = *EventAggregator::instance;
};

}  // namespace tests
