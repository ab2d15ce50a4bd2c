#include "engine/app/WindowInput.h"

#include <SDL.h>

#include "engine/device/Keyboard.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"

namespace engine {
namespace {

constexpr int MouseFinger = -1;

constexpr std::pair<SDL_Keycode, EditKey> EditKeys[] = {
    {SDLK_BACKSPACE, EditKey::Backspace}, {SDLK_DELETE, EditKey::Delete},
    {SDLK_LEFT, EditKey::Left},           {SDLK_RIGHT, EditKey::Right},
    {SDLK_HOME, EditKey::Home},           {SDLK_END, EditKey::End},
    {SDLK_RETURN, EditKey::Enter},        {SDLK_KP_ENTER, EditKey::Enter},
    {SDLK_ESCAPE, EditKey::Escape},       {SDLK_UP, EditKey::Up},
    {SDLK_DOWN, EditKey::Down},
};

/// A place that is given in shares of the window's size, counted from its top left.
Vec2 ToPixels(Vec2 share) {
    return Vec2(share.x, 1 - share.y) * Screen::Size();
}

/// The mouse counts in the desktop's points, which may be larger than pixels.
Vec2 MouseToPixels(int x, int y, SDL_Window* window) {
    glm::ivec2 size = Screen::Size();
    if (window)
        SDL_GetWindowSize(window, &size.x, &size.y);
    return ToPixels(Vec2(x, y) / Vec2(size));
}

void ReportKeyDown(const SDL_KeyboardEvent& key) {
    if (!Keyboard::IsOpen()) {
        if (!key.repeat)
            Input::PressKey(SDL_GetKeyName(key.keysym.sym));
        return;
    }
    if (key.keysym.sym == SDLK_v && (key.keysym.mod & KMOD_CTRL))
        Keyboard::Paste();
    for (const auto& [code, editKey] : EditKeys) {
        if (code == key.keysym.sym)
            Keyboard::Press(editKey);
    }
}

}  // namespace

void ReportInput(const SDL_Event& event, SDL_Window* window) {
    switch (event.type) {
        case SDL_MOUSEMOTION: {
            const Vec2 position = MouseToPixels(event.motion.x, event.motion.y, window);
            Input::Hover(position);
            if (event.motion.state & SDL_BUTTON_LMASK)
                Input::MoveFinger(MouseFinger, position);
            break;
        }
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) {
                const auto report = event.type == SDL_MOUSEBUTTONDOWN ? Input::PressFinger : Input::LiftFinger;
                report(MouseFinger, MouseToPixels(event.button.x, event.button.y, window));
            }
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            const auto report = event.type == SDL_FINGERDOWN ? Input::PressFinger
                                : event.type == SDL_FINGERUP ? Input::LiftFinger
                                                             : Input::MoveFinger;
            Input::EndHover();
            report(static_cast<int>(event.tfinger.fingerId), ToPixels({event.tfinger.x, event.tfinger.y}));
            break;
        }
        case SDL_MOUSEWHEEL: Input::TurnWheel(event.wheel.preciseY); break;
        case SDL_KEYDOWN: ReportKeyDown(event.key); break;
        case SDL_KEYUP: Input::ReleaseKey(SDL_GetKeyName(event.key.keysym.sym)); break;
        case SDL_TEXTINPUT: Keyboard::Type(event.text.text); break;
        default: break;
    }
}

}  // namespace engine
