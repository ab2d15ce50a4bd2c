#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/draw/Quality.h"
#include "engine/draw/textures/Bitmap.h"

union SDL_Event;

namespace engine {

class Display;
class Renderer;

/// The running program: its display, what the player does to it, and the frames.
class Application {
public:
    enum class Output { Window, OffScreen };

    struct Options {
        std::string Title;
        Output Shown = Output::Window;
        glm::ivec2 Size{1600, 900};
        /// How finely pictures are drawn. Empty: as finely as the machine can be expected to draw fluently.
        std::optional<Quality> Drawn;
    };

    /// Opens the display. Where the machine has none, this throws an error whose message is meant for the player.
    explicit Application(const Options& options);
    ~Application();

    /// Raised with true when the window is hidden, and with false when it shows again. No frame runs in between.
    Event<bool> OnPause;
    /// Called after each frame, when none of the game's code is on the stack. It is a plain function and no event, so
    /// that what it throws ends `Run`.
    std::function<void()> BetweenFrames;
    /// Asked by `Run` after each frame whether so little moves that half the frames will do. Whatever the player does
    /// then ends the longer wait at once.
    std::function<bool()> IsAtRest;
    /// Called if the desktop goes before the window, as it may when the player logs out. It is the last thing that the
    /// program does: nothing is torn down after it.
    static inline std::function<void()> DesktopLost;

    /// Runs frames in real time until the player closes the window, or the system sends SIGINT, SIGTERM or SIGHUP.
    void Run();
    /// Ends `Run` after the next frame, as closing the window does.
    static void Quit();

    /// Takes the window's events and, unless it is hidden, runs one frame without drawing it.
    void Step(float seconds);
    /// Draws the last frame and shows it.
    void Draw();
    /// Draws the last frame and gives what a player would see.
    Bitmap TakePicture();

    bool IsPaused() const { return _isPaused; }
    bool IsClosed() const { return _isClosed; }
    Display& GetDisplay() const { return *_display; }
    Renderer& GetRenderer() const { return *_renderer; }

private:
    void AwaitNextFrame(std::chrono::steady_clock::time_point lastBegan) const;
    void Handle(const SDL_Event& event);
    void HandleWindow(const SDL_Event& event);
    void SetPaused(bool isPaused);

    std::unique_ptr<Display> _display;
    std::unique_ptr<Renderer> _renderer;
    bool _isPaused = false;
    bool _isClosed = false;
};

}  // namespace engine
