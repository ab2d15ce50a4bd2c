#include "engine/assets/Assets.h"
#include "engine/core/Errors.h"
#include "game/start/GameRunner.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

TEST(GameRunner, ARestartThatFailsEndsTheProgramAsAFailedStartDoes) {
    Application application({.Shown = Application::Output::OffScreen, .Size = {16, 16}});
    const game::GameRunner runner(application);
    application.Step(FrameTime);

    Files::MountText("configuration/GameData.gdjs", "no documents");
    Assets::ClearCache();
    game::GameRunner::Restart();
    EXPECT_THROW(application.Step(FrameTime), ContentError);
}

}  // namespace
}  // namespace tests
