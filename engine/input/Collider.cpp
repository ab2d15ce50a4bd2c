/*
 * Finds where rays enter boxes and spheres, and sorts what they hit. `Intersect` takes the ray
 * into the node's space, lets the shape's own `Enter` find the distance, and builds the hit in the
 * world. The direction isn't made unit length on the way, so one distance holds in both spaces.
 * Colliders are on the roster while enabled; `CastRayAll` filters and sorts them, and `CastRay`
 * takes the first.
 */
#include "engine/input/Collider.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"

namespace engine {

COMPONENT(BoxCollider)
COMPONENT(SphereCollider)

std::optional<Hit> Collider::Intersect(const Ray& ray) const {
    // The smaller matrix holds turn and scale without the position, which is subtracted by itself
    // below. A node scaled flat has determinant 0 and can't be hit.
    const glm::mat3 axes(GetNode()->WorldMatrix());
    if (glm::determinant(axes) == 0)
        return std::nullopt;
    const glm::mat3 toLocal = glm::inverse(axes);
    const auto entry = Enter(toLocal * (ray.Origin - GetNode()->Position()) - Center, toLocal * ray.Direction);
    if (!entry)
        return std::nullopt;
    // Normals need the inverse transposed, or they would lean over on unevenly scaled nodes.
    const Vec3 normal = glm::normalize(glm::transpose(toLocal) * entry->Normal);
    return Hit{GetNode(), ray.At(entry->Distance), normal, entry->Distance, false, InFront};
}

Rect Collider::ScreenArea(const Camera& camera) const {
    const Bounds bounds = LocalBounds();
    std::optional<Rect> area;
    for (int corner = 0; corner < 8; ++corner) {
        // The three bits of the number choose low or high on each axis: corner 5 is high in x, low
        // in y and high in z.
        const Vec3 local = glm::mix(bounds.Min, bounds.Max, Vec3(corner & 1, corner >> 1 & 1, corner >> 2));
        const Vec2 pixel = camera.WorldToScreen(GetNode()->ToWorld(local));
        area = Union(area.value_or(Rect{pixel, pixel}), {pixel, pixel});
    }
    return *area;
}

void Collider::Enabled() {
    Roster<Collider>::Join(this);
}

void Collider::Disabled() {
    Roster<Collider>::Leave(this);
}

std::optional<Collider::Entry> BoxCollider::Enter(Vec3 origin, Vec3 direction) const {
    return EnterBox(origin, direction, Size);
}

// The ray is inside the box from the last near face it crosses to the first far face. From x = -5
// with direction 2 and a size of 2, it enters at 2 and leaves at 3. If the start is inside, all
// near faces lie behind, the distance stays negative and the result is empty.
std::optional<Collider::Entry> Collider::EnterBox(Vec3 origin, Vec3 direction, Vec3 size) {
    const Vec3 half = glm::abs(size) * 0.5f;
    Entry entry{-1, {}};
    float exit = std::numeric_limits<float>::infinity();
    for (int axis = 0; axis < 3; ++axis) {
        // A ray along the faces of this axis never crosses them: it either misses the box or
        // leaves the choice to the other axes.
        if (direction[axis] == 0) {
            if (std::abs(origin[axis]) > half[axis])
                return std::nullopt;
            continue;
        }
        const float facing = direction[axis] > 0 ? -1.0f : 1.0f;
        exit = std::min(exit, (-facing * half[axis] - origin[axis]) / direction[axis]);
        if (const float distance = (facing * half[axis] - origin[axis]) / direction[axis]; distance > entry.Distance) {
            entry = {distance, {}};
            entry.Normal[axis] = facing;
        }
    }
    return entry.Distance >= 0 && entry.Distance <= exit ? std::optional(entry) : std::nullopt;
}

std::optional<Collider::Entry> SphereCollider::Enter(Vec3 origin, Vec3 direction) const {
    const float speedSquared = glm::dot(direction, direction);
    const float closest = -glm::dot(origin, direction) / speedSquared;
    const Vec3 miss = origin + direction * closest;
    const float depthSquared = Radius * Radius - glm::dot(miss, miss);
    if (depthSquared <= 0)
        return std::nullopt;
    // Half the way through the sphere, turned into multiples of the direction's length: with
    // radius 5, a ray that passes 3 from the centre has a squared depth of 16, which for a
    // direction of length 2 makes 2.
    const float distance = closest - std::sqrt(depthSquared / speedSquared);
    return distance >= 0 ? std::optional(Entry{distance, origin + direction * distance}) : std::nullopt;
}

std::vector<Hit> CastRayAll(const Ray& ray, const RayFilter& filter) {
    std::vector<Hit> hits;
    for (const Collider* collider : Roster<Collider>::All()) {
        if (!collider->IsRunning() || (filter.ForPointer && !collider->TakesPointer))
            continue;
        if (!filter.Layers.empty() && std::ranges::count(filter.Layers, collider->GetNode()->Layer()) == 0)
            continue;
        if (const auto hit = collider->Intersect(ray); hit && hit->Distance <= filter.MaxDistance)
            hits.push_back(*hit);
    }
    // False sorts before true, so colliders in front come first however far away they are. Equal
    // distances keep the roster's order.
    std::ranges::stable_sort(hits, {}, [](const Hit& hit) { return std::pair(!hit.IsInFront, hit.Distance); });
    return hits;
}

std::optional<Hit> CastRay(const Ray& ray, const RayFilter& filter) {
    const std::vector<Hit> hits = CastRayAll(ray, filter);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::optional<Vec3> GroundPoint(const Ray& ray, float height) {
    // A level ray divides by zero, which gives infinity or no number, and both are turned away.
    // From height 10 with a downward direction of 2, the ground at 0 is met at 5.
    const float distance = (height - ray.Origin.y) / ray.Direction.y;
    return std::isfinite(distance) && distance >= 0 ? std::optional(ray.At(distance)) : std::nullopt;
}

}  // namespace engine
