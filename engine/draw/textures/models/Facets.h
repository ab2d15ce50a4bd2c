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

    /// A facet shows to an eye if the dot product of its normal and the direction to the eye is above this. It isn't 0,
    /// because at a round edge the mean normal of a facet that just shows may point a little away.
    static constexpr float EdgeOn = -0.1f;

    std::vector<Vec3> Points, Normals;
    /// As `Mesh::Vertex::Course`, but in whole tiles and rows.
    std::vector<Vec2> Courses;
    std::vector<Facet> List;

    /// The facets of all bodies in a template. All that is round gets `roundness` times as many sides, and is smooth.
    /// Throws a ContentError for a bad shape.
    static Facets Of(const Element& root, int roundness);
};

}  // namespace engine
