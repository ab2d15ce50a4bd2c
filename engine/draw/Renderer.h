#pragma once

#include <memory>
#include <span>

#include "engine/draw/Quality.h"

namespace engine {

class Canvas;

/// Draws frames into the display, which must be open before it is made.
class Renderer {
public:
    /// Starts with the suggested quality.
    Renderer();
    ~Renderer();

    /// What the open display can be expected to draw fluently.
    static Quality SuggestedQuality();
    Quality GetQuality() const { return _quality; }
    void SetQuality(Quality quality) { _quality = quality; }

    /// One frame: what each running camera sees, then the interface.
    void Draw();
    /// Of the last frame.
    const DrawStatistics& Statistics() const { return _statistics; }

private:
    struct Parts;

    void DrawScene();
    void DrawInterface(std::span<Canvas* const> canvases);

    Quality _quality;
    DrawStatistics _statistics;
    int _keptFreeze = 0;
    std::unique_ptr<Parts> _parts;
};

}  // namespace engine
