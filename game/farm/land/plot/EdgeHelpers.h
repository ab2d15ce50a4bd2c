#pragma once

#include <span>
#include <vector>

namespace game::EdgeHelpers {

/// A side of a triangle, from one vertex to the next.
struct Edge {
    int v1 = 0, v2 = 0;
    /// Where its triangle begins among the indices.
    int triangleIndex = 0;

    bool operator==(const Edge&) const = default;
};

/// Three for each triangle, in their order.
std::vector<Edge> GetEdges(std::span<const int> indices);
/// What is left when each two that run against each other are taken out: the border of a mesh.
std::vector<Edge> FindBoundary(std::vector<Edge> edges);

}  // namespace game::EdgeHelpers
