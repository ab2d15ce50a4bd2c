#pragma once

#include <functional>
#include <optional>
#include <string>

#include <SDL_events.h>

#include "engine/app/Application.h"
#include "engine/time/WallClock.h"
#include "game/start/GameRunner.h"
#include "game/start/LocalServer.h"
#include "server/GameServer.h"

namespace play {

using namespace engine;

/// The player's hands, at the real game off screen. All that they do goes in as the events of a window. Frames take
/// `FrameTime` each but run as fast as they can, and are drawn only for a picture. Points are pixels.
class Player {
public:
    Player();
    ~Player();

    void Wait(float seconds);
    /// Time passes, as with the game put aside.
    void Advance(std::chrono::seconds time);
    /// Sets the device's clock forward, or back. No time passes.
    void SetClockForward(std::chrono::seconds jump);

    void Press(Vec2 point);
    void MoveTo(Vec2 point, float seconds);
    void Release();
    void TurnWheel(Vec2 point, float notches);
    /// Two fingers, level with the point, that go from one distance apart to another.
    void Pinch(Vec2 point, float fromSpread, float toSpread, float seconds);
    /// Another finger than that of `Press`, whatever that one does.
    void DragOtherFinger(Vec2 from, Vec2 to, float seconds);
    void Type(const std::string& text);
    void HitKey(const std::string& name);
    /// Until it is hit.
    void HoldKey(const std::string& name);

    void SetWindowShown(bool isShown);
    void Resize(glm::ivec2 size);
    void Restart();
    /// Quits the game, and opens it again after `meanwhile`.
    void Reopen(const std::function<void()>& meanwhile);
    void StayAway(
        std::chrono::seconds time, const std::function<void()>& atLast = [] {}) {
        Reopen([&] {
            _clock.Advance(time);
            atLast();
        });
    }
    void SetServerTrouble(server::Trouble trouble);

    Bitmap TakePicture() { return _application.TakePicture(); }

    bool HasQuit() const { return _application.IsClosed(); }

    float FrameTime = 1.0f / 60;
    /// On every device, before the game asks.
    bool HasAgreed = true;
    /// Called as a wait or a touch ends.
    std::function<void()> AfterEachStep = [] {};

private:
    void SendKey(const std::string& name, unsigned type);
    /// Puts down fingers, moves them in steps and takes them up. `way` goes from 0 to 1.
    void Glide(float seconds, const std::function<void(SDL_EventType type, float way)>& send);
    int FramesIn(float seconds) const;
    void Open();
    void WaitForTheFarm();
    void WaitWhile(bool (*isBusy)());
    void Step();
    void WaitForAnswers();
    void MoveMouse(Vec2 point);

    SimulatedWallClock _clock;
    Application _application;
    game::LocalServer _server;  // made before the game's own would be, so that all devices share it
    std::optional<game::GameRunner> _runner;
    Vec2 _mouse{0};
    bool _isPressed = false;
};

}  // namespace play
