#include "engine/input/Input.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/interface/popups/Notices.h"
#include "game/start/FarmRest.h"
#include "tests/support/InterfaceFarm.h"

namespace tests {
namespace {

TEST(FarmRest, LastsUntilSomethingGoesOn) {
    InterfaceFarm farm;
    FarmRest rest;
    const auto secondsUntilRest = [&] {
        float seconds = 0;
        for (; !rest.Notice() && seconds < 20; seconds += 0.05f)
            RunFrames(1, 0.05f);
        return seconds;
    };

    const auto openForASecond = [&] {
        UIPopupBankError::ShowOffline();
        DelayedCall(&farm, 1, [&] { farm.Manager.DeactivateTopPopup(); });
    };
    const struct {
        const char* What;
        float Seconds;
        std::function<void()> Begin;
    } activities[] = {
        {"the start", 0, [] {}},
        {"a touch", 0, [] { Input::PressFinger(0, Vec2(5)), Input::LiftFinger(0, Vec2(5)); }},
        {"a mouse that moves", 0, [] { Input::Hover(Vec2(9)); }},
        {"a turn of the wheel", 0, [] { Input::TurnWheel(1); }},
        {"a view that moves", 1, [] { FarmCamera::LookAt(Vec3(5), 1, Ease::Linear); }},
        {"a flight", 0.3f, [] { FlyAnimationsManager::instance->RunAddCoinsAnimation(Vec3(5), false); }},
        {"a popup", 1, openForASecond},
    };
    for (const auto& [what, seconds, begin] : activities) {
        SCOPED_TRACE(what);
        begin();
        RunFrames(1, 0.05f);
        EXPECT_FALSE(rest.Notice());
        EXPECT_GE(secondsUntilRest(), seconds + FarmRest::SecondsUntilRest - 0.2f);
        EXPECT_TRUE(rest.Notice());
    }
}

}  // namespace
}  // namespace tests
