#pragma once

#include <memory>
#include <vector>

#include "engine/draw/visuals/Mesh.h"

/// The walkable mesh is made of square tiles, so that a change of the land costs only those that it touches.
namespace engine::NavMeshTiles {

/// The grain of the mesh: a smaller obstacle may be missed.
constexpr float CellSize = 0.25f;
constexpr float Size = 32 * CellSize;
/// How far the mesh stays from obstacles.
constexpr float WalkerRadius = CellSize;
constexpr float WalkerHeight = 1.5f;

/// All that one tile is made from.
struct Plan {
    glm::ivec2 Index;
    /// The land of the whole mesh, in x and z.
    Rect Land;
    std::vector<Outline> Obstacles;

    bool operator==(const Plan&) const = default;
};

/// A tile in the form that Detour takes; empty where nothing can be walked on.
using Data = std::vector<unsigned char>;

glm::ivec2 CountFor(const Rect& land);
/// The plans of all tiles, row by row, each with the obstacles that matter to it.
std::vector<Plan> Divide(const Rect& land, const std::vector<Outline>& obstacles);
/// Builds a tile, on any thread. Throws where it cannot be made.
Data Build(const Plan& plan);

}  // namespace engine::NavMeshTiles
