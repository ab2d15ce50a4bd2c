#pragma once

#include <map>
#include <memory>
#include <optional>

#include "engine/navigation/NavMeshTiles.h"

class dtCrowd;
class dtNavMesh;
class dtNavMeshQuery;

namespace engine {

/// Detour's mesh, its path search and its crowd, in the engine's terms. Only surfaces and agents use it.
class Crowd {
public:
    /// A point of the mesh.
    struct Spot {
        unsigned Polygon;
        Vec3 Point;
    };
    /// Whether a member gives way to others. They give way to it in any case.
    enum class Manner { Polite, Heedless };

    explicit Crowd(const Rect& land);
    ~Crowd();

    void ReplaceTile(glm::ivec2 index, const NavMeshTiles::Data& data);
    std::optional<Spot> SpotWithin(Vec3 point, float distance) const;
    std::optional<Spot> ClosestSpot(Vec3 point) const;

    /// Adds a member and gives its number; empty if the crowd is full.
    std::optional<int> Join(const Spot& spot);
    void Leave(int member);
    /// Puts a member on a spot at once. It keeps its velocity, and forgets its way.
    void Put(int member, const Spot& spot);
    /// Sends a member as close to `goal` as it can get, and says where that is.
    Vec3 Send(int member, const Spot& goal);
    void Halt(int member);
    void SetGait(int member, float speed, Manner manner);

    /// Whether a member's way still holds: false if it stands on a replaced tile, or its way leads over one.
    bool IsWayIntact(int member) const;
    Vec3 Position(int member) const;
    /// Whether a member that is going nowhere stands close to this one, and takes up the room at `point`.
    bool IsTakenFor(int member, Vec3 point) const;

    void Advance(float seconds);

private:
    template <class T>
    using Held = std::unique_ptr<T, void (*)(T*)>;

    Rect _land;
    /// The mesh points into these.
    std::map<std::pair<int, int>, NavMeshTiles::Data> _tiles;
    Held<dtNavMesh> _mesh;
    Held<dtNavMeshQuery> _query;
    Held<dtCrowd> _crowd;
};

}  // namespace engine
