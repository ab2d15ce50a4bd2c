#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/navigation/NavMeshTiles.h"
#include "engine/scene/Node.h"

namespace engine {

class Crowd;

/// Marks ground that nobody walks on, for whoever lays out a `NavMeshSurface`: a rectangle of `size` around its node,
/// or the figure of `points`, "x z, x z, …".
class NavMeshObstacle : public Component {
public:
    Vec2 Size{1};
    std::vector<Vec2> Points;

    /// The obstacle's outline in its node's space.
    Outline Figure() const { return Points.empty() ? RectangleOutline(Size) : Points; }

    BOOST_DESCRIBE_CLASS(NavMeshObstacle, (Component), (Size, Points), (), ())
};

/// Where `NavMeshAgent`s can walk: a level rectangle of `size` around its node, at height 0, less its obstacles. Until
/// `SetObstacles` is first called, there is no mesh.
class NavMeshSurface : public Component {
public:
    Vec2 Size{64};

    NavMeshSurface();
    ~NavMeshSurface() override;

    /// The surface on which everybody walks: the newest that has a mesh. Null if there is none.
    static NavMeshSurface* Current();

    /// Sets the obstacles, as outlines in x and z of the world. The first mesh is built at once. Later, the parts that
    /// differ are built in the background, and come into force together.
    void SetObstacles(const std::vector<Outline>& obstacles);
    /// Whether the mesh is that of the last obstacles.
    virtual bool IsUpToDate() const { return _runningBuilds == 0; }
    /// A number that rises whenever the mesh changes; 0 while there is none.
    int Version() const { return _version; }

    Rect Land() const;
    /// The point of the mesh that is nearest to a point, at any distance and at height 0. Empty where there is no
    /// walkable ground at all.
    std::optional<Vec3> ClosestPoint(Vec3 point) const;
    /// Whether a point lies on the mesh, whatever its height.
    bool Contains(Vec3 point, float precision = 0.01f) const;

protected:
    // A class that overrides these calls them.
    void Update(float deltaTime) override;
    void Enabled() override;
    void Disabled() override;

private:
    friend class NavMeshAgent;

    std::shared_ptr<Crowd> _crowd;
    std::vector<NavMeshTiles::Plan> _plans;
    int _runningBuilds = 0;
    int _version = 0;

    BOOST_DESCRIBE_CLASS(NavMeshSurface, (Component), (Size), (), ())
};

}  // namespace engine
