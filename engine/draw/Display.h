#pragma once

#include <memory>
#include <string>

#include "engine/draw/textures/Bitmap.h"

struct SDL_Window;

namespace engine {

/// Where the picture goes, with its OpenGL ES 3 context: a window, or memory. There is one at a time, and it keeps
/// `Screen::Size`. Where the machine cannot open one, that throws an error whose message is meant for the player.
class Display {
public:
    /// A resizable window. Its events are left to the caller.
    static std::unique_ptr<Display> OpenWindow(const std::string& title, glm::ivec2 size);
    /// A picture in memory, which needs no desktop.
    static std::unique_ptr<Display> OpenOffScreen(glm::ivec2 size);

    Display(const Display&) = delete;
    Display& operator=(const Display&) = delete;
    virtual ~Display();

    /// The desktop's window; null off screen.
    virtual SDL_Window* Window() const { return nullptr; }
    virtual void Resize(glm::ivec2 size) = 0;
    /// Brings `Screen::Size` up to date: call it when the window has changed its size.
    virtual void FollowSize() {}

    /// What was drawn in this frame. Ask for it before `Present`.
    Bitmap ReadPicture() const;
    /// Shows what was drawn; off screen, waits until it is complete.
    virtual void Present() = 0;

protected:
    Display() = default;
};

}  // namespace engine
