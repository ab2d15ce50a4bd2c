#include <chrono>

#include <fmt/format.h>

#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/interface/UIManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveFormat.h"
#include "game/start/Session.h"
#include "tests/support/FarmObjects.h"

namespace bench {
namespace {

using namespace game;

double MillisecondsSince(std::chrono::steady_clock::time_point start) {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

void Enter(Session& session, PlayerState state) {
    session.Detach(std::move(state));
    GameController::Instance->Initialize();
    session.EnterAtOnce("MainScene");
}

/// A new player's farm as it is saved, filled up to so many objects.
std::string SavedFarm(size_t objects) {
    Session session;
    Enter(session, PlayerState::LoadDefault());
    if (objects > 0)
        tests::CrowdTheFarm(objects);
    return SaveFormat::ToBson(*GameController::Instance->PlayerState);
}

/// The player holds the barn until it lifts, and then carries it round and round over its neighbours.
double MeasureCarrying(Application& application) {
    const Area barn = SceneManager::instance->GetObjectByDataId("Barn")->Footprint();
    FarmCamera::Instance->SetPosition(ToWorld(barn.Position() + barn.Size() / 2));
    const Vec2 middle = Screen::Size() / 2.0f;
    Input::PressFinger(0, middle);
    for (int frame = 0; frame < 120; ++frame)
        application.Step(1.0f / 60);
    if (!SceneManager::instance->Edit().GetFlyingSceneObject())
        throw std::runtime_error("the barn was not picked up");

    float angle = 0;
    return MedianMilliseconds(201, [&] {
        angle += 0.3f;
        Input::MoveFinger(0, middle + 250.0f * Vec2(std::cos(angle), std::sin(angle)));
        application.Step(1.0f / 60);
    });
}

/// A saved farm of so many objects, or a new player's, with its heads-up display and with what `enlarge` adds.
void MeasureFarm(std::string_view name, size_t objects, void (*enlarge)() = nullptr) {
    const auto report = [&](std::string_view figure, double value, std::string_view unit) {
        Report(fmt::format("{}.{}", name, figure), value, unit);
    };
    Application application({.Shown = Application::Output::OffScreen});
    DB::Load();
    const std::string saved = SavedFarm(objects);
    Assets::ClearCache();

    const auto start = std::chrono::steady_clock::now();
    Session session;
    Enter(session, SaveFormat::FromBson(saved));
    report("load", MillisecondsSince(start), "ms");
    if (enlarge)
        enlarge();

    float sway = 0;
    const auto frame = [&] {
        // Scrolling all the time, as that is when a player feels a slow frame.
        FarmCamera::Instance->AddPosition({0.1f * std::cos(sway += 0.1f), 0, 0});
        application.Step(1.0f / 60);
        application.Draw();
    };
    frame();
    report("first_frame", MillisecondsSince(start), "ms");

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
    if (!enlarge)
        report("frame_carrying", MeasureCarrying(application), "ms");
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

/// The farm of the look's pictures, with everybody at work, in place of the player's.
void ShowLivingFarm() {
    FindNode("Objects")->Parent()->SetActive(false);
    Instantiate("scenes/LivingFarm");
}

const Measurement start("farm_start", [] { MeasureFarm("farm_start", 0); });
const Measurement crowded("farm_2000", [] { MeasureFarm("farm_2000", 2000); });
const Measurement grown("farm_grown", [] { MeasureFarm("farm_grown", 0, AddVillage); });
const Measurement living("farm_living", [] { MeasureFarm("farm_living", 0, ShowLivingFarm); });

}  // namespace
}  // namespace bench
