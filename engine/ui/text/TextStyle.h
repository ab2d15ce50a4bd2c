#pragma once

#include <memory>
#include <string>

#include "engine/assets/Assets.h"
#include "engine/ui/paint/ShapeStyle.h"

namespace engine {

class Typeface;

/// How a text looks. All styles stand in "theme/styles.xml" (see also Palette.h); the first is the default:
///
///     <Typeface name="black" files="fonts/latin-900, fonts/cyrillic-900"/>
///     <Style name="title" typeface="black" size="54" color="#FFFFFF" outline="4 #5E2C10" depth="3"/>
///     <Style name="title-popup" like="title" size="46"/>
struct TextStyle {
    /// The style of this name, or the default one for an empty name. Throws a ContentError if there is none.
    static Asset<TextStyle> Named(std::string_view name);

    std::string Name;
    std::shared_ptr<const Typeface> Regular;
    /// The typeface of `<b>`, given as `bold="black"`.
    std::shared_ptr<const Typeface> Bold;
    float Size = 38;
    float LineHeight = 1.2f;
    engine::Color Color;
    /// A line around the letters, at most a sixth of the size wide.
    Stroke Outline;
    /// How much lower a second outline lies; 0 for none.
    float Depth = 0;
};

/// Finds a style by its name, so that any component may have one as a field.
void Parse(std::string_view name, Asset<TextStyle>& style);

}  // namespace engine
