#include "tests/play/driver/Scenario.h"

#include <utility>

#include <malloc.h>

#include "engine/assets/Files.h"
#include "engine/core/Background.h"
#include "engine/device/FileReplacement.h"
#include "engine/draw/Screen.h"
#include "engine/sound/Sound.h"
#include "game/camera/FarmCamera.h"
#include "game/core/Content.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveFormat.h"
#include "tests/play/driver/Finder.h"
#include "tests/play/driver/Proofreader.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using Finder::Purpose;
using Seconds = std::optional<float>;

/// Scenarios count in shares of the screen from its top left, as one reads a screenshot.
Vec2 ToShares(Vec2 pixel) {
    return {pixel.x / Screen::Size().x, 1 - pixel.y / Screen::Size().y};
}

/// A place is the name of a thing, or {x, y}.
Vec2 ToPixel(const ScriptValue& place, Purpose purpose) {
    if (!std::holds_alternative<ScriptValue::List>(place.Value))
        return Finder::PointOn(place.As<std::string>(), purpose);
    const auto shares = place.As<std::vector<float>>();
    if (shares.size() != 2)
        throw ContentError("{} is no place like {{0.5, 0.5}}", place.ToText());
    return Vec2(shares[0], 1 - shares[1]) * Screen::Size();
}

}  // namespace

Scenario::Scenario(std::vector<std::string>& errors, std::filesystem::path shots)
    : _errors(errors), _shots(std::move(shots)), _script({.Instructions = 0}) {
    TeachHands();
    TeachEyesAndEars();
    TeachProbes();
    TeachBeginnings();
    for (const Words::Lesson teach : Words::All())
        teach(_script, _player);
    _script.SetGlobal("long_run", std::getenv("HOLLOWBECK_LONG_TESTS") != nullptr);
    Play(game::HomeFolder() / "tests/play/driver/words.lua");
}

void Scenario::Play(const std::filesystem::path& file) {
    _script.Run(Files::ReadFromDisk(file), file.filename().string());
}

void Scenario::ShowFailure(const std::string& name) {
    const std::filesystem::path folder = _shots.empty() ? std::filesystem::temp_directory_path() : _shots;
    const std::filesystem::path file = folder / (name + "-failed.png");
    std::filesystem::create_directories(folder);
    _player.TakePicture().SavePng(file);
    fmt::print(stderr, "The screen is in {}. On it:\n", file.string());
    for (const Finder::Sight& thing : Finder::Things()) {
        fmt::print(stderr, "  {} {:.2f} {:.2f}  {}  {}\n", thing.MayBeClicked ? '*' : ' ', ToShares(thing.Pixel).x,
                   ToShares(thing.Pixel).y, thing.Name, thing.Text.empty() ? "" : '"' + thing.Text + '"');
    }
}

void Scenario::TeachBeginnings() {
    _script.Register("prepare",
                     [this](std::string farm) { Play(game::HomeFolder() / "tests/play/farms" / (farm + ".lua")); });
    _script.Register("include",
                     [this](std::string file) { Play(game::HomeFolder() / "tests/play" / (file + ".lua")); });
    _script.Register("frame_rate", [this](float frames) { return 1 / std::exchange(_player.FrameTime, 1 / frames); });
    _script.Register("stage", [this](std::string name) {
        Files::MountFolder(game::HomeFolder() / "tests/play/stages" / name);
        Assets::ClearCache();
        game::LocalizationEngine::ResetTermMap();
        _player.Restart();
    });
}

void Scenario::TeachHands() {
    _script.Register("wait", [this](float seconds) { _player.Wait(seconds); });
    _script.Register("advance",
                     [this](double hours) { _player.Advance(std::chrono::seconds(std::llround(hours * 3600))); });
    _script.Register("press", [this](ScriptValue place) { _player.Press(ToPixel(place, Purpose::Click)); });
    _script.Register("move", [this](ScriptValue place, Seconds seconds) {
        _player.MoveTo(ToPixel(place, Purpose::Point), seconds.value_or(0.3f));
    });
    _script.Register("release", [this] { _player.Release(); });
    _script.Register("wheel", [this](ScriptValue place, float notches) {
        _player.TurnWheel(ToPixel(place, Purpose::Point), notches);
    });
    _script.Register("pinch", [this](ScriptValue place, float from, float to, Seconds seconds) {
        const float width = Screen::Size().x;
        _player.Pinch(ToPixel(place, Purpose::Point), from * width, to * width, seconds.value_or(0.4f));
    });
    _script.Register("other_finger", [this](ScriptValue from, ScriptValue to, Seconds seconds) {
        _player.DragOtherFinger(ToPixel(from, Purpose::Point), ToPixel(to, Purpose::Point), seconds.value_or(0));
    });
    _script.Register("write", [this](std::string text) { _player.Type(text); });
    _script.Register("key", [this](std::string name) { _player.HitKey(name); });
    _script.Register("hold_key", [this](std::string name) { _player.HoldKey(name); });
    _script.Register("hide_window", [this] { _player.SetWindowShown(false); });
    _script.Register("show_window", [this] { _player.SetWindowShown(true); });
    _script.Register("resize", [this](int width, int height) { _player.Resize({width, height}); });
    _script.Register("notch", [](float left, float right) { Screen::SetSafeInsets({left, 0, right, 0}); });
    _script.Register("restart", [this] { _player.Restart(); });
}

void Scenario::TeachEyesAndEars() {
    _script.Register("sees", [](std::string name) { return Finder::Sees(name); });
    _script.Register(
        "says", [](std::string term) { return Finder::Sees(Finder::AsRead(game::LocalizationEngine::GetTerm(term))); });
    _script.Register("text", [](std::string name) { return Finder::TextOf(name); });
    _script.Register("list_things", [](std::optional<std::string> name) {
        std::vector<ScriptValue> rows;
        for (const Finder::Sight& thing : name ? Finder::Every(*name) : Finder::Things()) {
            const Vec2 place = ToShares(thing.Pixel);
            rows.emplace_back(
                ScriptValue::List{thing.Name, thing.Text, place.x, place.y, thing.MayBeClicked, thing.Picture});
        }
        return rows;
    });
    _script.Register("area", [](std::string name) {
        const Rect area = Finder::AreaOf(name);
        return std::tuple(ToShares(area.Min).x, ToShares(area.Max).y, ToShares(area.Max).x, ToShares(area.Min).y);
    });
    _script.Register("color", [this](ScriptValue place) {
        const Vec2 pixel = ToShares(ToPixel(place, Purpose::Point)) * Screen::Size();
        const Color color = _player.TakePicture().At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
        return std::tuple(color.R, color.G, color.B);
    });
    _script.Register("screenshot", [this](std::string name) {
        // Drawn also where nobody wants the file: a scenario must not play differently for that.
        const Bitmap picture = _player.TakePicture();
        for (const std::string& blemish : Proofread())
            spdlog::error("{}: {}", name, blemish);
        if (_shots.empty())
            return;
        std::filesystem::create_directories(_shots);
        picture.SavePng(_shots / name);
    });
    _script.Register("keep_farm", [this](std::string name) {
        if (!_shots.empty())
            ReplaceFile(_shots / name, game::SaveFormat::ToJson(*game::GameController::Instance->PlayerState));
    });

    Sound::OnPlayed().Add(this,
                          [this](std::string_view path) { _sounds.push_back(std::filesystem::path(path).stem()); });
    _script.Register("sounds", [this] { return fmt::format("{}", fmt::join(std::exchange(_sounds, {}), " ")); });
    // Mixing takes time, so only a scenario that says so has ears. The game restarts, for its music to reach them.
    _script.Register("listen", [this] {
        _ears.emplace();
        _player.Restart();
    });
    _script.Register("loudness", [this] { return _ears.value().TakeLoudness(); });
    _script.Register("music", [] { return std::filesystem::path(Sound::CurrentMusic()).stem().string(); });
}

void Scenario::TeachProbes() {
    _script.Register("camera", [] {
        const game::FarmCamera& camera = *game::FarmCamera::Instance;
        return std::tuple(camera.Position().x, camera.Position().z, camera.ZoomFactor());
    });
    _script.Register("errors", [this] {
        Background::WaitUntilIdle();  // loads log from their own threads
        return std::exchange(_errors, {});
    });
    _script.Register("megabytes", [] { return (mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6; });
}

}  // namespace play
