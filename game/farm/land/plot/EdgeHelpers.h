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

/// The sides of the triangles, three for each, in the order of the indices.
std::vector<Edge> GetEdges(std::span<const int> indices);
/// The border of a mesh: the edges that are left when each two that run against each other are taken out.
std::vector<Edge> FindBoundary(std::vector<Edge> edges);

}  // namespace game::EdgeHelpers
