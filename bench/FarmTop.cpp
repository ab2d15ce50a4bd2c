#include <chrono>
#include <cmath>

#include "bench/Bench.h"
#include "bench/Start.h"
#include "engine/app/Application.h"
#include "engine/assets/Files.h"
#include "engine/draw/Renderer.h"
#include "engine/time/WallClock.h"
#include "game/camera/FarmCamera.h"
#include "game/core/Content.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"

namespace bench {
namespace {

using namespace game;

/// The morning after the farmer has finished.
constexpr std::chrono::sys_days TopFarmDay = std::chrono::year(2030) / 7 / 1;

void DrawFrame(Application& application) {
    application.Step(1.0f / 60);
    application.Draw();
}

double LongestOfFrames(Application& application, int count) {
    double longest = 0;
    while (count-- > 0)
        longest = std::max(longest, MedianMilliseconds(1, [&] { DrawFrame(application); }));
    return longest;
}

void CloseEverything(Application& application) {
    for (int frame = 0; frame < 300; ++frame) {
        UIManager::instance->DeactivateAllTop(true);
        application.Step(1.0f / 60);
    }
}

/// Each window of the display's buttons, and those of a factory, a field and a pasture, opened and closed.
double LongestFrameOfAVisit(Application& application) {
    double longest = 0;
    const auto visit = [&](const std::function<void()>& open) {
        longest = std::max({longest, MedianMilliseconds(1, [&] { open(), DrawFrame(application); }),
                            LongestOfFrames(application, 40)});
        UIManager::instance->DeactivateAllTop(true);
        longest = std::max(longest, LongestOfFrames(application, 30));
    };
    for (const Ref<UIButton> button : UIManager::instance->HUD->GetNode()->GetAllBelow<UIButton>()) {
        if (button && button->GetNode()->Name().starts_with("_button"))
            visit([&] { button->OnClick.Raise(); });
    }
    for (const char* kind : {"Bakery", "Field", "Henhouse"})
        visit([&] { SceneManager::instance->GetObjectByDataId(kind)->View()->EnterUi(); });
    return longest;
}

/// The farm that the farmer ends with, as the real game starts on it and shows it.
const Measurement topFarm("farm_top", [] {
    const SimulatedWallClock clock(TopFarmDay);
    const auto install = [] {
        Application first({.Shown = Application::Output::OffScreen});
        StartGame(first);
        SaveEngine::Save(SaveFormat::FromJson(Files::ReadFromDisk(HomeFolder() / "tests/play/farms/top.json")), false);
        SaveEngine::Flush();
    };
    // The pictures of models were drawn on an earlier day.
    const auto visit = [] {
        Application earlier({.Shown = Application::Output::OffScreen});
        const auto runner = StartGame(earlier);
        CloseEverything(earlier);
        LongestFrameOfAVisit(earlier);
    };
    if (!RunApart(install) || !RunApart(visit))
        throw std::runtime_error("the farm could not be put on the device");

    std::optional<Application> application;
    std::optional<GameRunner> runner;
    Report("farm_top.to_control",
           MedianMilliseconds(
               1,
               [&] {
                   runner.emplace(application.emplace(Application::Options{.Shown = Application::Output::OffScreen}));
                   EventAggregator::instance->OnPlayerControlReceived.Add(&*runner, [] { Application::Quit(); });
                   application->Run();
               }),
           "ms");
    CloseEverything(*application);

    FarmCamera::Instance->SetPosition({222, 0, 206});
    FarmCamera::Instance->SetZoomFactor(1.69f);
    float sway = 0;
    const auto scroll = [&] {
        FarmCamera::Instance->AddPosition({0.1f * std::cos(sway += 0.1f), 0, 0});
        DrawFrame(*application);
    };
    application->GetRenderer().SetQuality(Qualities::Best);
    Report("farm_top.frame_best", MedianMilliseconds(61, scroll), "ms");
    Report("farm_top.frame_best_work", ProcessorMilliseconds(60, scroll), "ms");
    application->GetRenderer().SetQuality(Qualities::Fast);
    Report("farm_top.frame_fast", MedianMilliseconds(61, scroll), "ms");
    Report("farm_top.frame_fast_work", ProcessorMilliseconds(60, scroll), "ms");
    Report("farm_top.frame_without_drawing", MedianMilliseconds(201, [&] { application->Step(1.0f / 60); }), "ms");
    Report("farm_top.longest_frame", LongestFrameOfAVisit(*application), "ms");
    Report("farm_top.peak_memory", PeakMegabytes(), "MB");
});

}  // namespace
}  // namespace bench
