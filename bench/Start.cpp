#include "bench/Start.h"

#include <chrono>

#include "bench/Bench.h"
#include "engine/device/Preferences.h"
#include "engine/web/Web.h"
#include "game/core/EventAggregator.h"
#include "game/network/publisher/LocalPelkoService.h"
#include "game/start/loading/PreloaderScreen.h"

namespace bench {

using namespace game;

std::unique_ptr<GameRunner> StartGame(Application& application) {
    Preferences::SetInt(LocalPelkoService::ConsentKey, 1);
    auto runner = std::make_unique<GameRunner>(application);
    const auto latest = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (PreloaderScreen::Instance) {
        if (std::chrono::steady_clock::now() > latest)
            throw std::runtime_error("the game does not get past its loading screen");
        // The loader's patience is counted in frames, and must not run out before the server has had its turn.
        Web::WaitUntilIdle(1);
        application.Step(1.0f / 60);
    }
    return runner;
}

namespace {

/// The second start on a device, as a player sees it: in real time, with every frame drawn. Each step is named by the
/// status that ends it.
const Measurement secondStart("start", [] {
    using Stopwatch = std::chrono::steady_clock;
    {
        Application first({.Shown = Application::Output::OffScreen});
        StartGame(first);
    }
    Assets::ClearCache();

    const Stopwatch::time_point start = Stopwatch::now();
    const double workBefore = ThreadMilliseconds();
    Stopwatch::time_point previous = start;
    const auto endStep = [&](const std::string& name) {
        const Stopwatch::time_point now = Stopwatch::now();
        Report("start.step." + name, std::chrono::duration<double, std::milli>(now - previous).count(), "ms");
        previous = now;
    };
    Application application({.Shown = Application::Output::OffScreen});
    endStep("Window");
    GameRunner runner(application);
    endStep("ServerAndLoadingScreen");
    EventAggregator::instance->OnLoadingStatusChanged.Add(&runner, endStep);
    EventAggregator::instance->OnPlayerControlReceived.Add(&runner, [] { Application::Quit(); });
    application.Run();
    Report("start.to_control", std::chrono::duration<double, std::milli>(previous - start).count(), "ms");
    Report("start.to_control_work", ThreadMilliseconds() - workBefore, "ms");
});

}  // namespace
}  // namespace bench
