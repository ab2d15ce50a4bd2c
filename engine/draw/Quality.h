#pragma once

#include <cstdint>

namespace engine {

/// How much work a picture may cost.
struct Quality {
    /// How many samples a pixel is made of; 1 is no multisampling.
    int Samples = 4;
    /// How soft shadows are: 3 for soft ones, 1 for harder ones, 0 for none.
    int ShadowTaps = 3;

    bool operator==(const Quality&) const = default;
};

/// The qualities to choose from, from the finest to the cheapest.
namespace Qualities {
constexpr Quality Best{4, 3};
constexpr Quality Good{4, 1};
constexpr Quality Fast{1, 1};
constexpr Quality Plain{1, 0};
}  // namespace Qualities

/// What one frame has drawn.
struct DrawStatistics {
    int64_t Triangles = 0;
    int DrawCalls = 0;
    int Sprites = 0;
    /// How many of the triangles were drawn into the shadow map: few or none while that is kept.
    int64_t ShadowTriangles = 0;

    void CountCall(int64_t triangles) {
        ++DrawCalls;
        Triangles += triangles;
    }
};

}  // namespace engine
