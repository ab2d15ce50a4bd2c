/*
 * Lays a text out as one unwrapped line and samples it pixel by pixel into a texture. PaintText
 * arranges the letters once. For each pixel, InkOf then works out from a letter's distance field
 * how much of it is covered, and the largest share becomes the alpha of the style's colour.
 */
#include "engine/ui/text/TextPicture.h"

#include "engine/ui/text/Font.h"
#include "engine/ui/text/TextLayout.h"
#include "engine/ui/text/TextStyle.h"

namespace engine {
namespace {

/// How much of the pixel at a point the letter covers.
float InkOf(const TextLayout::Letter& letter, Vec2 point) {
    const DistanceField& field = letter.Look->Field();
    if (field.Values.empty())
        return 0;
    const Vec2 share = ((point - letter.Pen) / letter.Size - field.Area.Min) / field.Area.Size();
    // Field rows run downwards while the layout runs upwards, hence 1 - y. Texel centres lie at
    // halves: in a field 32 wide, a share of 0.5 gives 15.5, midway between texels 15 and 16.
    const Vec2 texel = Vec2(share.x * field.Width, (1 - share.y) * field.Height) - 0.5f;
    // The blend also reads the next column and row, so it must not start in the last ones.
    if (texel.x < 0 || texel.y < 0 || texel.x >= field.Width - 1 || texel.y >= field.Height - 1)
        return 0;

    const Vec2 between = glm::fract(texel);
    const auto inRow = [&](int row) {
        const uint8_t* left = &field.Values[row * field.Width + static_cast<int>(texel.x)];
        return glm::mix<float>(left[0], left[1], between.x);
    };
    const int row = static_cast<int>(texel.y);
    const float value = glm::mix(inRow(row), inRow(row + 1), between.y) / 255;
    const float texelsInside = glm::mix<float>(-DistanceField::Outside, DistanceField::Inside, value);
    // Turns texels into pixels. On the outline the distance is 0 and the pixel is half covered; a
    // quarter of a pixel inside gives 0.75.
    return glm::clamp(texelsInside * letter.Size / DistanceField::TexelsPerEm + 0.5f, 0.0f, 1.0f);
}

}  // namespace

Asset<Texture> PaintText(std::string_view text, const TextStyle& style, glm::ivec2 size) {
    TextLayout layout;
    layout.SetText(text, {.Regular = style.Regular.get(),
                          .Size = style.Size,
                          .Markup = Tags::Show,
                          .Wraps = false,
                          .SmallestScale = 0.1f});
    layout.Arrange(Vec2(size));
    return Texture::Paint(std::string(text), size.x, size.y, [&](Vec2 pixel) {
        Color ink = style.Color;
        ink.A = 0;
        for (const TextLayout::Letter& letter : layout.Letters()) {
            if (letter.Look)
                ink.A = std::max(ink.A, InkOf(letter, {pixel.x, size.y - pixel.y}));
        }
        return ink;
    });
}

}  // namespace engine
