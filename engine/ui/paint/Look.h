#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/ui/Geometry.h"
#include "engine/ui/paint/ShapeStyle.h"

namespace engine {

class Painter;
class Texture;

/// A stack of shapes that fits any rectangle. All looks stand in "theme/looks.xml" (see also Palette.h):
///
///     <Look name="window" size="1280 820">             the size of a panel that is given none
///       <Use look="frame"/>                            the layers of a look further up
///       <Layer margins="22" radius="34" fill="#FFFAEE #FFEFD0" edge="4 #B56E32"/>
struct Look {
    /// One shape of the stack. It has the attributes of a `ShapeStyle`, and these.
    struct Layer : ShapeStyle {
        /// The layer's place in the panel: between the anchors, less the margins, which may be negative.
        engine::Anchors Anchors = engine::Anchors::Stretch();
        Insets Margins;
        /// Where not 0, the layer is this wide or high around the middle of its place.
        Vec2 Size{0};
        Vec2 Offset{0};
        /// How far the layer is turned counter-clockwise, in degrees.
        float Turn = 0;
        /// A picture in place of the shape, multiplied by the fill.
        std::string Picture;
        /// Splits the layer into a row of shapes of about this width; every second one may have a fill of its own.
        float Repeat = 0;
        std::optional<Gradient> SecondFill;

        Asset<Texture> LoadedPicture;
    };

    /// The look of this name. Throws a ContentError if there is none.
    static Asset<Look> Named(std::string_view name);

    void Paint(Painter& painter, Rect area) const;

    std::string Name;
    Vec2 Size{0};
    /// A panel that is filled at all is at least this wide.
    float SmallestFill = 0;
    /// The shapes of the stack, from back to front.
    std::vector<Layer> Layers;
};

/// Finds a look by its name, so that any component may have one as a field.
void Parse(std::string_view name, Asset<Look>& look);

}  // namespace engine
