#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

/// How much of each pixel a glyph covers, in rows from the top.
struct Coverage {
    int Width = 0, Height = 0;
    Vec2 TopLeft;  ///< in pixels from the pen, y up
    std::vector<uint8_t> Values;
};

/// A glyph as each texel's distance from its contour: one small picture gives it sharp at any size, with any outline.
struct DistanceField {
    static constexpr int TexelsPerEm = 64;
    static constexpr int SourcePixelsPerEm = 2 * TexelsPerEm;
    /// The values 0 and 255 stand for so many texels outside and inside the contour.
    static constexpr int Outside = 12, Inside = 4;

    /// Measures a glyph that was rendered at `SourcePixelsPerEm`.
    explicit DistanceField(const Coverage& glyph);

    unsigned Id;  ///< no other field has it
    int Width = 0, Height = 0;
    Rect Area;                    ///< in ems from the pen: the glyph and `Outside` texels around it
    std::vector<uint8_t> Values;  ///< in rows from the top
};

}  // namespace engine
