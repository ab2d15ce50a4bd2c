/*
 * Splits triangles into directed edges and finds the outer border, where no neighbour runs along
 * the same edge the other way.
 */
#include "game/farm/land/plot/EdgeHelpers.h"

#include <algorithm>
#include <iterator>

namespace game::EdgeHelpers {

std::vector<Edge> GetEdges(std::span<const int> indices) {
    std::vector<Edge> edges;
    // One or two indices left over at the end make no triangle and are ignored.
    for (int first = 0; first + 2 < std::ssize(indices); first += 3) {
        for (int corner = 0; corner < 3; ++corner)
            edges.push_back({indices[first + corner], indices[first + (corner + 1) % 3], first});
    }
    return edges;
}

std::vector<Edge> FindBoundary(std::vector<Edge> edges) {
    std::vector<Edge> boundary;
    while (!edges.empty()) {
        const Edge last = edges.back();
        edges.pop_back();
        const auto opposite = std::find_if(edges.rbegin(), edges.rend(),
                                           [&](const Edge& edge) { return edge.v1 == last.v2 && edge.v2 == last.v1; });
        if (opposite == edges.rend())
            boundary.push_back(last);
        else
            edges.erase(std::next(opposite).base());
    }
    // Edges were taken from the back, so this restores their input order.
    std::reverse(boundary.begin(), boundary.end());
    return boundary;
}

}  // namespace game::EdgeHelpers
