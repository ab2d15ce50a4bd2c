#pragma once

#include "engine/ui/RectFrame.h"

namespace engine {

class Painter;

/// Where and how one graphic shows in this frame.
struct PaintState {
    Rect Area;            ///< the graphic's rectangle, in its node's space
    Affine ToPixels;      ///< from the node's space to the screen
    Rect Clip;            ///< in pixels; never larger than the screen
    float Opacity = 1;    ///< that of the groups above; the graphic's colour is not in it
    float Greyscale = 0;  ///< the graphic's own or that of the groups above
    Vec3 AddedLight{0};   ///< the graphic's tint and blinking: added to red, green and blue
};

/// Whatever the interface draws or the pointer hits. It fills its node's rectangle. In templates:
///
///     color="#FFFFFF80"       multiplies what it shows
///     tint="#402000"          is added to what it shows
///     greyscale="1"
///     blink="1.5"             lights up so many times a second
///     takes-pointer="false"   lets the pointer through
///     touch-padding="20"      is hit so far beyond its rectangle, up to 64
class Graphic : public Component {
public:
    Color Tint{0, 0, 0, 1};
    float Greyscale = 0;
    float Blink = 0;
    bool TakesPointer = true;
    Insets TouchPadding;

    Color GetColor() const { return _color; }
    void SetColor(Color color) { _color = color; }
    float Alpha() const { return _color.A; }
    void SetAlpha(float alpha) { _color.A = alpha; }

    RectFrame& Frame() const { return RectFrame::Of(this); }
    /// The tint and the blinking, as they stand in this frame.
    Vec3 AddedLight() const;

    /// Draws the graphic. Called only while it shows, and leaves the tree of nodes as it is.
    virtual void Paint(Painter& painter, const PaintState& state) = 0;

    /// The size of the graphic's content. It is asked only where a rectangle follows the content, and remembered until
    /// `InvalidateLayout`.
    virtual float PreferredWidth() { return 0; }
    virtual float PreferredHeight(float /*width*/) { return 0; }

protected:
    /// A class that overrides this calls it.
    void Created() override;
    /// To be called when the preferred size may have changed. Cheap.
    void InvalidateLayout();

private:
    Color _color;

    BOOST_DESCRIBE_CLASS(Graphic, (Component), (Tint, Greyscale, Blink, TakesPointer, TouchPadding), (), (_color))
};

/// A graphic that shows nothing, but is hit by the pointer.
class HitArea : public Graphic {
public:
    /// Adds one to a node that has no graphic of its own.
    static void EnsureOn(Node* node);

private:
    void Paint(Painter& /*painter*/, const PaintState& /*state*/) override {}

    BOOST_DESCRIBE_CLASS(HitArea, (Graphic), (), (), ())
};

}  // namespace engine
