#pragma once

#include <array>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Math.h"

namespace engine {

/// The bodies of a template as triangles, for those who draw them without a graphics device.
struct Facets {
    struct Facet {
        /// Indices of `Points` and `Normals`.
        std::array<uint32_t, 3> Corners;
        Vec3 Normal, Paint;
        bool CastsShadow;
    };

    /// One shows to an eye whose direction has more than this in common with its normal: at a round edge, the mean
    /// normal of one that just shows may point a little away.
    static constexpr float EdgeOn = -0.1f;

    std::vector<Vec3> Points, Normals;
    std::vector<Facet> List;

    /// All that is round gets `roundness` times as many sides, and is smooth. Throws a ContentError for a bad shape.
    static Facets Of(const Element& root, int roundness);
};

}  // namespace engine
