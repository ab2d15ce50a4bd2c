#include "engine/navigation/NavMeshTiles.h"

#include <stdexcept>

#include <glm/gtc/type_ptr.hpp>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

namespace engine::NavMeshTiles {
namespace {

constexpr int HeightCells = static_cast<int>(WalkerHeight / CellSize);
/// A tile looks this far into its neighbours, so that their edges meet.
constexpr int BorderCells = 3;
constexpr int Cells = static_cast<int>(Size / CellSize) + 2 * BorderCells;
constexpr float Border = BorderCells * CellSize;
/// Sizes in cells: a smaller pocket is no place to stand, and a smaller region joins its neighbour.
constexpr int SmallestIsland = 8, SmallestRegion = 400;
constexpr float OutlineErrorCells = 0.6f;

void Require(bool hasSucceeded) {
    if (!hasSucceeded)
        throw std::runtime_error("A tile of the walkable mesh could not be built");
}

template <class T>
auto Held(T* allocated, void (*free)(T*)) {
    Require(allocated);
    return std::unique_ptr<T, void (*)(T*)>(allocated, free);
}

/// The land is level, so each of its cells is one span whose top is at height 0.
void LayGround(rcContext& context, const Plan& plan, rcCompactHeightfield& ground) {
    const Vec2 corner = plan.Land.Min + Vec2(plan.Index) * Size - Border;
    const Vec3 low(corner.x, -CellSize, corner.y), high = low + Vec3(Cells * CellSize, WalkerHeight, Cells * CellSize);
    const auto field = Held(rcAllocHeightfield(), rcFreeHeightField);
    Require(rcCreateHeightfield(&context, *field, Cells, Cells, value_ptr(low), value_ptr(high), CellSize, CellSize));
    const Rect inner{plan.Land.Min + WalkerRadius, plan.Land.Max - WalkerRadius};
    for (int z = 0; z < Cells; ++z) {
        for (int x = 0; x < Cells; ++x) {
            if (inner.Contains(corner + (Vec2(x, z) + 0.5f) * CellSize))
                Require(rcAddSpan(&context, *field, x, z, 0, 1, RC_WALKABLE_AREA, 1));
        }
    }
    Require(rcBuildCompactHeightfield(&context, HeightCells, 1, *field, ground));
}

void CutOut(rcContext& context, const Outline& obstacle, rcCompactHeightfield& ground) {
    // Recast's own erosion would let the mesh touch an obstacle's corners.
    const Outline kept = Widened(Clockwise(obstacle), WalkerRadius);
    std::vector<float> corners;
    for (const Vec2& corner : kept)
        corners.insert(corners.end(), {corner.x, 0, corner.y});
    // In spite of its name, this takes any simple outline.
    rcMarkConvexPolyArea(&context, corners.data(), static_cast<int>(kept.size()), -1, 1, RC_NULL_AREA, ground);
}

Data ForDetour(rcPolyMesh& mesh, glm::ivec2 index) {
    std::fill_n(mesh.flags, mesh.npolys, 1);  // queries pass over polygons without any flag
    dtNavMeshCreateParams tile{};
    tile.verts = mesh.verts;
    tile.vertCount = mesh.nverts;
    tile.polys = mesh.polys;
    tile.polyFlags = mesh.flags;
    tile.polyAreas = mesh.areas;
    tile.polyCount = mesh.npolys;
    tile.nvp = mesh.nvp;
    tile.tileX = index.x;
    tile.tileY = index.y;
    std::ranges::copy(mesh.bmin, tile.bmin);
    std::ranges::copy(mesh.bmax, tile.bmax);
    tile.walkableHeight = WalkerHeight;
    tile.walkableRadius = WalkerRadius;
    tile.walkableClimb = tile.cs = tile.ch = CellSize;

    unsigned char* bytes = nullptr;
    int size = 0;
    Require(dtCreateNavMeshData(&tile, &bytes, &size));
    const std::unique_ptr<void, void (*)(void*)> held(bytes, dtFree);
    return {bytes, bytes + size};
}

}  // namespace

glm::ivec2 CountFor(const Rect& land) {
    return glm::max(glm::ivec2(glm::ceil(land.Size() / Size)), 1);
}

std::vector<Plan> Divide(const Rect& land, const std::vector<Outline>& obstacles) {
    const glm::ivec2 count = CountFor(land);
    std::vector<Plan> plans;
    for (int tile = 0; tile < count.x * count.y; ++tile)
        plans.push_back({{tile % count.x, tile / count.x}, land, {}});

    for (const Outline& obstacle : obstacles) {
        if (obstacle.empty())
            continue;
        Rect around{obstacle[0], obstacle[0]};
        for (const Vec2& corner : obstacle)
            around = Union(around, {corner, corner});
        const glm::ivec2 first = glm::max(glm::ivec2(glm::floor((around.Min - Border - land.Min) / Size)), 0);
        const glm::ivec2 last = glm::min(glm::ivec2(glm::floor((around.Max + Border - land.Min) / Size)), count - 1);
        for (int z = first.y; z <= last.y; ++z) {
            for (int x = first.x; x <= last.x; ++x)
                plans[z * count.x + x].Obstacles.push_back(obstacle);
        }
    }
    return plans;
}

Data Build(const Plan& plan) {
    rcContext context(false);
    const auto ground = Held(rcAllocCompactHeightfield(), rcFreeCompactHeightfield);
    LayGround(context, plan, *ground);
    for (const Outline& obstacle : plan.Obstacles)
        CutOut(context, obstacle, *ground);
    Require(rcBuildRegionsMonotone(&context, *ground, BorderCells, SmallestIsland, SmallestRegion));

    const auto contours = Held(rcAllocContourSet(), rcFreeContourSet);
    Require(rcBuildContours(&context, *ground, OutlineErrorCells, 0, *contours));
    if (contours->nconts == 0)
        return {};
    const auto mesh = Held(rcAllocPolyMesh(), rcFreePolyMesh);
    Require(rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *mesh));
    return mesh->npolys > 0 ? ForDetour(*mesh, plan.Index) : Data();
}

}  // namespace engine::NavMeshTiles
