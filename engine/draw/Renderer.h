#pragma once

#include <memory>
#include <optional>
#include <span>

#include "engine/draw/Quality.h"

namespace engine {

class Canvas;

/// Draws frames into the display, which must be open before it is made.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// What the open display can be expected to draw fluently.
    static Quality SuggestedQuality();
    /// Keeps the suggestion from being finer than this, on a machine that is weak in other ways.
    static void LimitQuality(Quality finest);
    /// The quality that was set, or else the suggested one within its limit.
    Quality GetQuality() const;
    void SetQuality(Quality quality) { _chosenQuality = quality; }

    /// Draws one frame: what each running camera sees, then the interface.
    void Draw();
    /// What the last frame has drawn.
    const DrawStatistics& Statistics() const { return _statistics; }

private:
    struct Parts;

    void DrawScene();
    void DrawInterface(std::span<Canvas* const> canvases);

    Quality _suggestedQuality;
    std::optional<Quality> _chosenQuality;
    DrawStatistics _statistics;
    int _keptFreeze = 0;
    std::unique_ptr<Parts> _parts;
};

}  // namespace engine
