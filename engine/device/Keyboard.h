#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Object.h"

namespace engine {

enum class EditKey { Backspace, Delete, Left, Right, Up, Down, Home, End, Enter, Escape };

/// What is called for whoever has the keyboard. Each function may be left out.
struct TypingHandlers {
    std::function<void(std::string_view)> Text;  ///< typed or pasted: whole UTF-8 characters, no control characters
    std::function<void(EditKey)> Key;
    std::function<void()> Interrupted;  ///< somebody else has taken the keyboard
};

/// Text input through the system's keyboard, the one on the screen where there is no other. One owner has it at a time.
namespace Keyboard {

/// Gives the keyboard to `owner` until it stops, goes, or another one starts.
void Start(const Object* owner, TypingHandlers handlers);
/// Does nothing unless `owner` has the keyboard.
void Stop(const Object* owner);
bool IsOpen();
/// Whether the keyboard is open and covers a part of the screen, as on a phone.
bool CoversScreen();

/// `Type`, `Press` and `Paste` tell what the player does, and are called by the window or by a test. They do nothing
/// while nobody has the keyboard.
void Type(std::string_view text);
void Press(EditKey key);
void Paste();

/// Called once a frame: shows or hides the system's keyboard.
void Update();

}  // namespace Keyboard
}  // namespace engine
