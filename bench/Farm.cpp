#include <chrono>
#include <fstream>

#include <fmt/format.h>

#include "bench/Bench.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Template.h"
#include "game/core/GameRunner.h"
#include "game/farm/camera/FarmCamera.h"

namespace bench {
namespace {

using namespace game;

double PeakMegabytes() {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;) {
        if (double kilobytes = 0; word == "VmHWM:" && status >> kilobytes)
            return kilobytes / 1024;
    }
    throw std::runtime_error("the system does not tell how much memory the program uses");
}

/// The running game with so many sample farms, laid close enough to each other that all are in view.
void MeasureFarm(std::string_view name, int farms) {
    const auto report = [&](std::string_view figure, double value, std::string_view unit) {
        Report(fmt::format("{}.{}", name, figure), value, unit);
    };
    const auto start = std::chrono::steady_clock::now();
    Application application({.Shown = Application::Output::OffScreen});
    const GameRunner runner(application);
    for (int copy = 1; copy < farms; ++copy)
        Instantiate("scenes/SampleFarm")->SetPosition(Vec3(copy % 2, 0, copy / 2) * 7.0f);

    float sway = 0;
    const auto frame = [&] {
        // Scrolling all the time, as that is when a player feels a slow frame.
        FarmCamera::Instance->AddPosition({0.1f * std::cos(sway += 0.1f), 0, 0});
        application.Step(1.0f / 60);
        application.Draw();
    };
    frame();
    report("first_frame", std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count(),
           "ms");

    const std::pair<const char*, Quality> steps[] = {
        {"best", Qualities::Best}, {"good", Qualities::Good}, {"plain", Qualities::Plain}, {"fast", Qualities::Fast}};
    for (const auto& [step, quality] : steps) {
        application.GetRenderer().SetQuality(quality);
        report(fmt::format("frame_{}", step), MedianMilliseconds(61, frame), "ms");
    }
    const DrawStatistics& drawn = application.GetRenderer().Statistics();
    report("triangles", static_cast<double>(drawn.Triangles), "triangles");
    report("sprites", drawn.Sprites, "sprites");
    report("draw_calls", drawn.DrawCalls, "calls");
    report("frame_without_drawing", MedianMilliseconds(201, [&] { application.Step(1.0f / 60); }), "ms");
    report("peak_memory", PeakMegabytes(), "MB");
}

const Measurement sample("farm", [] { MeasureFarm("farm", 1); });
const Measurement large("farm_x4", [] { MeasureFarm("farm_x4", 4); });

}  // namespace
}  // namespace bench
