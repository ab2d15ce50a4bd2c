#pragma once

#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

class Camera;

/// Something that a ray or the pointer has met.
struct Hit {
    Ref<Node> Target;
    Vec3 Point;
    Vec3 Normal;
    float Distance = 0;
    bool IsInterface = false;
    bool IsInFront = false;
};

/// A shape that rays and the pointer can hit, in its node's space.
class Collider : public Component {
public:
    Vec3 Center{0};
    /// Whether the pointer hits the shape. False for one that only rays are meant to find, as the ground.
    bool TakesPointer = true;
    /// Whether rays meet the shape before all that are not in front, as a visual that is in front shows over them.
    bool InFront = false;

    /// Where a ray enters the shape; empty if it misses the shape or starts inside.
    std::optional<Hit> Intersect(const Ray& ray) const;
    /// The box around the shape, in its node's space.
    virtual Bounds LocalBounds() const = 0;
    /// The rectangle on the screen around the shape's box, in pixels.
    Rect ScreenArea(const Camera& camera) const;

protected:
    struct Entry {
        float Distance;  ///< in multiples of the direction's length
        Vec3 Normal;
    };
    /// Where a ray that is given relative to `Center` enters the shape.
    virtual std::optional<Entry> Enter(Vec3 origin, Vec3 direction) const = 0;
    /// Where a ray enters a box around the origin.
    static std::optional<Entry> EnterBox(Vec3 origin, Vec3 direction, Vec3 size);

private:
    void Enabled() override;
    void Disabled() override;

    BOOST_DESCRIBE_CLASS(Collider, (Component), (Center, TakesPointer, InFront), (), ())
};

class BoxCollider : public Collider {
public:
    Vec3 Size{1};

    Bounds LocalBounds() const override { return {Center - Size * 0.5f, Center + Size * 0.5f}; }

private:
    std::optional<Entry> Enter(Vec3 origin, Vec3 direction) const override;

    BOOST_DESCRIBE_CLASS(BoxCollider, (Collider), (Size), (), ())
};

class SphereCollider : public Collider {
public:
    float Radius = 0.5f;

    Bounds LocalBounds() const override { return {Center - Radius, Center + Radius}; }

private:
    std::optional<Entry> Enter(Vec3 origin, Vec3 direction) const override;

    BOOST_DESCRIBE_CLASS(SphereCollider, (Collider), (Radius), (), ())
};

struct RayFilter {
    std::vector<std::string> Layers;  ///< empty: all layers
    float MaxDistance = std::numeric_limits<float>::infinity();
    bool ForPointer = false;  ///< only colliders that take the pointer
};

/// All running colliders on the ray, the nearest first, but for those that are in front.
std::vector<Hit> CastRayAll(const Ray& ray, const RayFilter& filter = {});
std::optional<Hit> CastRay(const Ray& ray, const RayFilter& filter = {});

/// Where a ray meets the level plane at this height.
std::optional<Vec3> GroundPoint(const Ray& ray, float height = 0);

}  // namespace engine
