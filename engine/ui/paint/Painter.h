#pragma once

#include <memory>
#include <span>

#include "engine/assets/Assets.h"
#include "engine/draw/Quality.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/paint/ShapeStyle.h"
#include "engine/ui/text/TextLayout.h"

namespace engine {

class Canvas;
class Texture;

/// Draws the interface. A graphic paints in its node's space; its place, clip, colour, opacity, greyscale and light
/// are applied here.
class Painter {
public:
    /// How letters are drawn.
    struct Lettering {
        Vec2 Origin;  ///< where the letters' pens are counted from
        Color Ink;    ///< of the letters that have no colour of their own
        Stroke Outline;
        float Depth = 0;  ///< how much lower a second outline lies; 0 for none
    };

    /// The display must be open.
    Painter();
    ~Painter();

    /// Draws all that shows of some canvases onto the screen, which must be bound and blend premultiplied.
    void PaintCanvases(std::span<Canvas* const> canvases, DrawStatistics& statistics);

    void DrawShape(Rect area, const ShapeStyle& shape);
    /// Draws a part of a picture, given in shares of it from its bottom left. A part that runs backwards mirrors the
    /// picture.
    void DrawPicture(Rect area, const Asset<Texture>& picture, Rect part = {Vec2(0), Vec2(1)}, Color tint = {});
    void DrawLetters(std::span<const TextLayout::Letter> letters, const Lettering& lettering);

    /// Runs `paint` with all that it draws turned counter-clockwise about a point.
    template <class Paint>
    void Turned(float degrees, Vec2 about, Paint paint) {
        const Affine before = _state.ToPixels;
        Turn(degrees, about);
        paint();
        _state.ToPixels = before;
    }

    /// Runs `paint` with all that it draws as a white silhouette.
    template <class Paint>
    void InWhite(Paint paint) {
        const Vec3 light = std::exchange(_state.AddedLight, Vec3(1));
        const Color color = std::exchange(_color, Color{0, 0, 0, _color.A});
        paint();
        _state.AddedLight = light;
        _color = color;
    }

private:
    struct Device;
    class RoundedRectangle;

    void Turn(float degrees, Vec2 about);
    float PixelsPerUnit() const;
    Vec4 Shade(Color color) const;
    void MakeRoomOnSheet();
    bool TryPlaceGlyphs(std::span<const TextLayout::Letter> letters);
    void AddLetterQuads(Vec2 origin, float thickening, Color ink, bool usesOwnInks);

    std::unique_ptr<Device> _device;
    DrawStatistics* _statistics = nullptr;
    PaintState _state;
    Color _color;
};

}  // namespace engine
