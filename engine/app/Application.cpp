#include "engine/app/Application.h"

#include <csignal>
#include <cstdlib>
#include <thread>

#include <SDL.h>
#include <dlfcn.h>

#include "engine/app/Allocator.h"
#include "engine/app/Frame.h"
#include "engine/app/WindowInput.h"
#include "engine/core/Errors.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"

namespace engine {
namespace {

using Stopwatch = std::chrono::steady_clock;

/// A little under a 60th of a second, so that a display at 60 Hz, and not this limit, sets the pace.
constexpr std::chrono::microseconds ShortestFrame(16'000);
constexpr std::chrono::microseconds RestingFrame(33'000);

/// A closed terminal ends the game as SIGTERM does, which SDL takes for the window's end. `nohup` keeps it away.
void EndWithTerminal() {
    if (std::signal(SIGHUP, SIG_IGN) == SIG_IGN)
        return;
    std::signal(SIGHUP, [](int) {
        std::signal(SIGHUP, SIG_IGN);  // terminal and shell both send one, and the second must not cut the end short
        std::raise(SIGTERM);
    });
}

/// Without its desktop Xlib calls `exit`, which takes the static objects from under the threads that run.
int LeaveAtOnce(void* /*desktop*/) {
    if (Application::DesktopLost)
        Guarded("Leaving without a desktop", Application::DesktopLost);
    std::_Exit(EXIT_FAILURE);
}

/// SDL tells of a Wayland desktop's end, and leaves that of X11 to Xlib.
void EndWithDesktop() {
    using Handler = int (*)(void*);
    void* const xlib = dlopen("libX11.so.6", RTLD_LAZY | RTLD_NOLOAD);
    if (void* const set = xlib ? dlsym(xlib, "XSetIOErrorHandler") : nullptr)
        reinterpret_cast<Handler (*)(Handler)>(set)(LeaveAtOnce);
}

}  // namespace

Application::Application(const Options& options) {
    TuneAllocator();
    // Mouse and fingers both come as what they are, not once more as each other.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    if (options.Shown == Output::OffScreen)
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    if (SDL_InitSubSystem(SDL_INIT_EVENTS) != 0)
        throw std::runtime_error(fmt::format("Cannot listen to the player: {}.", SDL_GetError()));

    _display = options.Shown == Output::Window ? Display::OpenWindow(options.Title, options.Size)
                                               : Display::OpenOffScreen(options.Size);
    if (options.Shown == Output::Window) {
        EndWithTerminal();
        EndWithDesktop();
    }
    _renderer = std::make_unique<Renderer>();
    if (options.Drawn)
        _renderer->SetQuality(*options.Drawn);
}

Application::~Application() {
    _renderer.reset();
    _display.reset();
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

void Application::Run() {
    for (auto previous = Stopwatch::now(); !_isClosed;) {
        const auto now = Stopwatch::now();
        Step(std::chrono::duration<float>(now - previous).count());
        previous = now;
        if (!_isPaused) {
            Draw();
            AwaitNextFrame(now);
        } else if (!_isClosed) {
            SDL_WaitEvent(nullptr);
            previous = Stopwatch::now();
        }
    }
}

void Application::AwaitNextFrame(Stopwatch::time_point lastBegan) const {
    std::this_thread::sleep_until(lastBegan + ShortestFrame);
    if (!IsAtRest || !IsAtRest())
        return;
    const auto left = std::chrono::ceil<std::chrono::milliseconds>(lastBegan + RestingFrame - Stopwatch::now());
    if (left.count() > 0)
        SDL_WaitEventTimeout(nullptr, static_cast<int>(left.count()));  // leaves the event for the next frame
}

void Application::Quit() {
    SDL_Event quit{.type = SDL_QUIT};
    SDL_PushEvent(&quit);
}

void Application::Step(float seconds) {
    for (SDL_Event event; SDL_PollEvent(&event);)
        Handle(event);
    if (_isPaused)
        return;
    RunFrame(seconds);
    if (BetweenFrames)
        BetweenFrames();
}

void Application::Draw() {
    _renderer->Draw();
    _display->Present();
}

Bitmap Application::TakePicture() {
    _renderer->Draw();
    Bitmap picture = _display->ReadPicture();
    _display->Present();
    return picture;
}

void Application::Handle(const SDL_Event& event) {
    if (event.type == SDL_QUIT)
        _isClosed = true;
    else if (event.type == SDL_WINDOWEVENT)
        HandleWindow(event);
    else if (!_isPaused)
        ReportInput(event, _display->Window());
}

void Application::HandleWindow(const SDL_Event& event) {
    // Losing the focus is no pause: the farm is still to be seen, and some desktops never give the focus back.
    switch (event.window.event) {
        case SDL_WINDOWEVENT_HIDDEN:
        case SDL_WINDOWEVENT_MINIMIZED: return SetPaused(true);
        case SDL_WINDOWEVENT_SHOWN:
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED: return SetPaused(false);
        case SDL_WINDOWEVENT_SIZE_CHANGED: return _display->FollowSize();
        case SDL_WINDOWEVENT_FOCUS_LOST: return Input::CancelAll();
        case SDL_WINDOWEVENT_LEAVE: return Input::EndHover();
        default: return;
    }
}

void Application::SetPaused(bool isPaused) {
    if (std::exchange(_isPaused, isPaused) == isPaused)
        return;
    if (isPaused)
        Input::CancelAll();
    OnPause.Raise(isPaused);
}

}  // namespace engine
