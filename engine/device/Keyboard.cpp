#include "engine/device/Keyboard.h"

#include <string>

#include <SDL.h>

#include "engine/core/Errors.h"
#include "engine/device/Device.h"

namespace engine::Keyboard {
namespace {

Lifetime typist;
TypingHandlers current;

/// Calls a handler. It is passed by value, as it may pass the keyboard on while it runs.
template <class Handler, class... Args>
void Tell(Handler handler, Args... args) {
    if (handler)
        Guarded("Typing", [&] { handler(args...); });
}

}  // namespace

void Start(const Object* owner, TypingHandlers handlers) {
    const Lifetime before = std::exchange(typist, Lifetime(owner));
    const TypingHandlers replaced = std::exchange(current, std::move(handlers));
    if (before.IsAlive() && before != typist)
        Tell(replaced.Interrupted);
}

void Stop(const Object* owner) {
    if (typist == Lifetime(owner)) {
        typist = {};
        current = {};
    }
}

bool CoversScreen() {
    return IsOpen() && SDL_WasInit(SDL_INIT_VIDEO) && SDL_HasScreenKeyboardSupport();
}

bool IsOpen() {
    return typist.IsAlive();
}

void Type(std::string_view text) {
    std::string printable(text);
    std::erase_if(printable, [](unsigned char byte) { return byte < ' ' || byte == 0x7F; });
    if (IsOpen() && !printable.empty())
        Tell(current.Text, std::string_view(printable));
}

void Press(EditKey key) {
    if (IsOpen())
        Tell(current.Key, key);
}

void Paste() {
    if (IsOpen())
        Type(Device::Clipboard());
}

void Update() {
    if (!SDL_WasInit(SDL_INIT_VIDEO) || IsOpen() == (SDL_IsTextInputActive() == SDL_TRUE))
        return;
    if (IsOpen())
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

}  // namespace engine::Keyboard
