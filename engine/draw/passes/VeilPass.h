#pragma once

#include <optional>

#include "engine/draw/passes/ScreenFilter.h"
#include "engine/draw/visuals/Veils.h"

namespace engine {

/// A blurred copy of the screen, and the laying of it over the screen.
class VeilPass {
public:
    /// Draws in every way once, which spoils the screen and the kept picture. Drivers finish a shader only when it
    /// first draws, and once for each way of blending: this has them do so now, and not while the first window opens.
    void Rehearse();

    /// Copies what the screen shows now, small and blurred, and keeps it.
    void Capture();

    /// Lays the kept picture over the screen, and leaves that bound with blending on.
    void Show(Color dimming, float mix);
    void Show(const Spotlight& spotlight);

private:
    void Cover(const ScreenFilter& filter, Color dimming, float mix, bool blends);

    // Made when they are first needed, as each delays the frame in which it is compiled.
    std::optional<ScreenFilter> _blur, _whole, _holed;
    gl::RenderTarget _half, _blurred, _spare;
};

}  // namespace engine
