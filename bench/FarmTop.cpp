#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <optional>
#include <ranges>

#include "bench/Bench.h"
#include "bench/Start.h"
#include "bench/Visitor.h"
#include "engine/app/Application.h"
#include "engine/assets/Files.h"
#include "engine/draw/Renderer.h"
#include "engine/time/WallClock.h"
#include "game/camera/FarmCamera.h"
#include "game/core/Content.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"
#include "game/story/conversation/ConversationManager.h"

namespace bench {
namespace {

using namespace game;

/// The morning after the farmer has finished.
constexpr std::chrono::sys_days TopFarmDay = std::chrono::year(2030) / 7 / 1;

void DrawFrame(Application& application) {
    application.Step(1.0f / 60);
    application.Draw();
}

/// The farm that the farmer ends with, as the real game starts on it and shows it. The pictures of models were drawn on
/// an earlier day.
class TopFarm {
public:
    TopFarm() {
        const auto install = [] {
            Application first({.Shown = Application::Output::OffScreen});
            StartGame(first);
            SaveEngine::Save(SaveFormat::FromJson(Files::ReadFromDisk(HomeFolder() / "tests/play/farms/top.json")),
                             false);
            SaveEngine::Flush();
        };
        const auto visit = [] {
            Application earlier({.Shown = Application::Output::OffScreen});
            const auto runner = StartGame(earlier);
            Visitor(earlier).LookRound();
        };
        // The visitor spends and sells.
        if (!RunApart(install) || !RunApart(visit) || !RunApart(install))
            throw std::runtime_error("the farm could not be put on the device");
    }

    /// Starts the game and runs its main loop, until the player has control or as long as `onControl` lets it.
    void Start(std::optional<Quality> quality = {}, std::function<void()> onControl = Application::Quit) {
        _runner.emplace(
            _application.emplace(Application::Options{.Shown = Application::Output::OffScreen, .Drawn = quality}));
        EventAggregator::instance->OnPlayerControlReceived.Add(&*_runner, std::move(onControl));
        _application->Run();
    }

    Application& Shown() { return *_application; }

private:
    const SimulatedWallClock _clock{TopFarmDay};
    std::optional<Application> _application;
    std::optional<GameRunner> _runner;
};

const Measurement topFarm("farm_top", [] {
    TopFarm farm;
    const double before = ThreadMilliseconds();
    Report("farm_top.to_control", MedianMilliseconds(1, [&] { farm.Start(); }), "ms");
    Report("farm_top.to_control_work", ThreadMilliseconds() - before, "ms");
    Visitor(farm.Shown()).Clear();

    FarmCamera::Instance->SetPosition({222, 0, 206});
    FarmCamera::Instance->SetZoomFactor(1.69f);
    float sway = 0;
    const auto scroll = [&] {
        FarmCamera::Instance->AddPosition({0.1f * std::cos(sway += 0.1f), 0, 0});
        DrawFrame(farm.Shown());
    };
    Renderer& renderer = farm.Shown().GetRenderer();
    renderer.SetQuality(Qualities::Best);
    Report("farm_top.frame_best", MedianMilliseconds(61, scroll), "ms");
    Report("farm_top.frame_best_work", ProcessorMilliseconds(60, scroll), "ms");
    renderer.SetQuality(Qualities::Fast);
    Report("farm_top.frame_fast", MedianMilliseconds(61, scroll), "ms");
    Report("farm_top.frame_fast_work", ProcessorMilliseconds(60, scroll), "ms");
    Report("farm_top.frame_without_drawing", MedianMilliseconds(201, [&] { farm.Shown().Step(1.0f / 60); }), "ms");
    Report("farm_top.peak_memory", PeakMegabytes(), "MB");
});

const Measurement visit("visit", [] {
    TopFarm farm;
    farm.Start(Qualities::Fast);
    Visitor visitor(farm.Shown());
    visitor.OpenEverything();
    const std::vector<Visitor::LongestFrame> frames = visitor.LongestFrames();
    Report("visit.longest_frame", std::ranges::max(frames, {}, &Visitor::LongestFrame::Duration).Duration, "ms");
    Report("visit.longest_frame_work", frames.front().Work, "ms");
    for (const Visitor::LongestFrame& frame : frames | std::views::take(8))
        Report("visit.work_after." + frame.After, frame.Work, "ms");
});

/// A while after the start the windows are closed, and nobody touches the farm. The main loop runs in real time.
const Measurement rest("rest", [] {
    std::chrono::steady_clock::time_point start;
    std::clock_t workBefore = 0;
    int64_t framesBefore = 0;
    const auto begin = [&] {
        start = std::chrono::steady_clock::now();
        workBefore = std::clock();
        framesBefore = Clock::FrameNumber();
    };
    const auto end = [&] {
        const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        const auto frames = static_cast<double>(Clock::FrameNumber() - framesBefore);
        Report("rest.load", static_cast<double>(std::clock() - workBefore) / CLOCKS_PER_SEC / seconds, "cores");
        Report("rest.frames", frames / seconds, "a second");
        Application::Quit();
    };

    TopFarm farm;
    farm.Start({}, [&] {
        const Object* owner = UIManager::instance;
        RepeatCall(owner, 0.1f, 50, [] {
            UIManager::instance->DeactivateAllTop(true);
            ConversationManager::instance->Stop();
        });
        DelayedCall(owner, 10, begin);
        DelayedCall(owner, 20, end);
    });
});

}  // namespace
}  // namespace bench
