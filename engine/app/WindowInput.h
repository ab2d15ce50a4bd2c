#pragma once

union SDL_Event;
struct SDL_Window;

namespace engine {

/// Passes an event of mouse, finger or keyboard on to `Input` and `Keyboard`. `window` is null off screen.
void ReportInput(const SDL_Event& event, SDL_Window* window);

}  // namespace engine
