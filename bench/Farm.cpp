#include <chrono>
#include <fstream>

#include <fmt/format.h>

#include "bench/Bench.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/camera/FarmCamera.h"
#include "game/interface/UIManager.h"
#include "game/start/GameRunner.h"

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

/// The running game, with its heads-up display and with what `enlarge` adds to a new player's farm.
void MeasureFarm(std::string_view name, void (*enlarge)()) {
    const auto report = [&](std::string_view figure, double value, std::string_view unit) {
        Report(fmt::format("{}.{}", name, figure), value, unit);
    };
    const auto start = std::chrono::steady_clock::now();
    Application application({.Shown = Application::Output::OffScreen});
    const GameRunner runner(application);
    enlarge();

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

/// A village and an orchard, seen from as far as a player can go: about 48,000 triangles. The scene alone,
/// as the goals for frame times mean it.
void AddVillage() {
    UIManager::instance->BaseCanvas->SetOn(false);
    FarmCamera::Instance->SetZoomFactor(FarmCamera::MaxZoom());
    for (int lot = 0; lot < 16; ++lot)
        Instantiate("bodies/houses/cottage")->SetPosition(Vec3(229, 0, 192) + Vec3(lot % 4, 0, lot / 4) * 4.5f);
    for (int tree = 0; tree < 132; ++tree)
        Instantiate("bodies/nature/oak")->SetPosition(Vec3(212, 0, 216) + Vec3(tree % 12, 0, tree / 12) * 2.3f);
}

const Measurement start("farm_start", [] { MeasureFarm("farm_start", [] {}); });
const Measurement grown("farm_grown", [] { MeasureFarm("farm_grown", AddVillage); });

}  // namespace
}  // namespace bench
