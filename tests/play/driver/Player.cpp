#include "tests/play/driver/Player.h"

#include <SDL.h>

#include "engine/app/Frame.h"
#include "engine/core/Background.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Display.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/web/Web.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/overlays/ConnectionBlocker.h"
#include "game/network/publisher/LocalPelkoService.h"
#include "game/start/loading/PreloaderScreen.h"

namespace play {
namespace {

/// A Monday at noon.
constexpr std::chrono::sys_seconds StartDate =
    std::chrono::sys_days(std::chrono::year(2030) / 6 / 3) + std::chrono::hours(12);

/// As a window counts: from the top left.
glm::ivec2 InWindow(Vec2 pixel) {
    return glm::round(Vec2(pixel.x, Screen::Size().y - pixel.y));
}

void Send(SDL_Event event) {
    if (SDL_PushEvent(&event) != 1)
        throw std::runtime_error(fmt::format("an event cannot be sent: {}", SDL_GetError()));
}

void SendButton(SDL_EventType type, Vec2 pixel) {
    Send({.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = InWindow(pixel).x, .y = InWindow(pixel).y}});
}

void SendFinger(SDL_EventType type, int finger, Vec2 pixel) {
    const Vec2 share = Vec2(InWindow(pixel)) / Screen::Size();
    Send({.tfinger = {.type = type, .fingerId = finger, .x = share.x, .y = share.y}});
}

void SendTwoFingers(SDL_EventType type, Vec2 middle, float spread) {
    for (const int finger : {0, 1})
        SendFinger(type, finger, middle + Vec2((finger - 0.5f) * spread, 0));
}

}  // namespace

Player::Player()
    : _clock(StartDate), _application({.Shown = Application::Output::OffScreen, .Drawn = Qualities::Best}) {
    BeforeAnswers = [this] { WaitForAnswers(); };
    Open();
}

Player::~Player() {
    BeforeAnswers = nullptr;
}

void Player::Wait(float seconds) {
    for (int frame = FramesIn(seconds); frame > 0; --frame)
        Step();
    AfterEachStep();
}

void Player::Advance(std::chrono::seconds time) {
    SetWindowShown(false);
    _clock.Advance(time);
    SetWindowShown(true);
}

void Player::SetClockForward(std::chrono::seconds jump) {
    _clock.SetDate(std::chrono::floor<std::chrono::seconds>(WallClock::Now()) + jump);
}

void Player::Press(Vec2 point) {
    MoveMouse(point);
    _isPressed = true;
    SendButton(SDL_MOUSEBUTTONDOWN, point);
    Step();
}

void Player::MoveTo(Vec2 point, float seconds) {
    const Vec2 from = _mouse;
    for (int frame = 1, frames = FramesIn(seconds); frame <= frames; ++frame) {
        MoveMouse(glm::mix(from, point, static_cast<float>(frame) / frames));
        Step();
    }
}

void Player::Release() {
    _isPressed = false;
    SendButton(SDL_MOUSEBUTTONUP, _mouse);
    Step();
    AfterEachStep();
}

void Player::TurnWheel(Vec2 point, float notches) {
    MoveMouse(point);
    Send({.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = notches}});
    Step();
}

void Player::Pinch(Vec2 point, float fromSpread, float toSpread, float seconds) {
    Glide(seconds, [&](SDL_EventType type, float way) {
        SendTwoFingers(type, point, glm::mix(fromSpread, toSpread, way));
    });
}

void Player::DragOtherFinger(Vec2 from, Vec2 to, float seconds) {
    constexpr int Finger = 2;
    Glide(seconds, [&](SDL_EventType type, float way) { SendFinger(type, Finger, glm::mix(from, to, way)); });
}

void Player::Glide(float seconds, const std::function<void(SDL_EventType, float)>& send) {
    send(SDL_FINGERDOWN, 0);
    Step();
    for (int frame = 1, frames = FramesIn(seconds); frame <= frames; ++frame) {
        send(SDL_FINGERMOTION, static_cast<float>(frame) / frames);
        Step();
    }
    send(SDL_FINGERUP, 1);
    Step();
}

void Player::Type(const std::string& text) {
    // An event holds a few bytes only, and always whole characters.
    for (size_t typed = 0; typed < text.size();) {
        SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
        typed += SDL_utf8strlcpy(event.text.text, text.c_str() + typed, sizeof event.text.text);
        Send(event);
    }
    Step();
}

void Player::HitKey(const std::string& name) {
    HoldKey(name);
    SendKey(name, SDL_KEYUP);
}

void Player::HoldKey(const std::string& name) {
    SendKey(name, SDL_KEYDOWN);
}

void Player::SendKey(const std::string& name, unsigned type) {
    const SDL_Keycode key = SDL_GetKeyFromName(name.c_str());
    if (key == SDLK_UNKNOWN)
        throw std::runtime_error(fmt::format("there is no key '{}'", name));
    Send({.key = {.type = type, .keysym = {.sym = key}}});
    Step();
}

void Player::SetWindowShown(bool isShown) {
    const SDL_WindowEventID change = isShown ? SDL_WINDOWEVENT_RESTORED : SDL_WINDOWEVENT_MINIMIZED;
    Send({.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(change)}});
    Step();
    if (isShown)
        WaitWhile([] { return game::TimeUtils::LockTime() || FindAnywhere<game::ConnectionBlocker>(); });
}

void Player::Resize(glm::ivec2 size) {
    _application.GetDisplay().Resize(size);
    Step();
}

void Player::Restart() {
    game::GameRunner::Restart();
    Step();
    WaitForTheFarm();
}

void Player::Reopen(const std::function<void()>& meanwhile) {
    _runner.reset();
    WaitForAnswers();
    meanwhile();
    Open();
}

void Player::SetServerTrouble(server::Trouble trouble) {
    WaitForAnswers();  // what was asked before is answered as before
    _server.Get()->SetTrouble(std::move(trouble));
}

int Player::FramesIn(float seconds) const {
    return std::max(static_cast<int>(std::lround(seconds / FrameTime)), 1);
}

void Player::Open() {
    if (HasAgreed)
        Preferences::SetInt(game::LocalPelkoService::ConsentKey, 1);
    _runner.emplace(_application);
    WaitForTheFarm();
}

void Player::WaitForTheFarm() {
    WaitWhile([] { return game::PreloaderScreen::Instance != nullptr; });
}

void Player::WaitWhile(bool (*isBusy)()) {
    // Where the game takes longer, something holds it up, and that is for the scenario to look at.
    constexpr float Longest = 1.5f;
    for (int frame = FramesIn(Longest); frame > 0 && isBusy(); --frame)
        Step();
}

void Player::Step() {
    // Or a frame that takes no time would overtake every load.
    WaitForAnswers();
    _application.Step(FrameTime);
}

void Player::WaitForAnswers() {
    Background::WaitUntilIdle();
    // Not for those that the server holds back: its clock moves only with the frames.
    while (Web::RunningRequests() > _server.Get()->DelayedRequests())
        Web::WaitUntilIdle(0.001f);
}

void Player::MoveMouse(Vec2 point) {
    _mouse = point;
    const Uint32 buttons = _isPressed ? SDL_BUTTON_LMASK : 0;
    Send({.motion = {.type = SDL_MOUSEMOTION, .state = buttons, .x = InWindow(point).x, .y = InWindow(point).y}});
}

}  // namespace play
