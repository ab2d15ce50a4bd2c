/*
 * Finds where a ray first meets either a plain box or the triangles of chosen bodies. `Fit`
 * collects the bodies and a rough box around them, and `Enter` tests from cheap to costly: the
 * rough box, the collider's own box, each mesh's extent, then its triangles. The rough box is
 * measured in `Fit` alone, so it must be called again when bodies are added or grow beyond it.
 */
#include "engine/input/BodyCollider.h"

#include <glm/gtx/intersect.hpp>

#include "engine/draw/visuals/Body.h"
#include "engine/draw/visuals/Mesh.h"
#include "engine/scene/Node.h"

namespace engine {

void BodyCollider::Fit(const Node& model) {
    _bodies.clear();
    const Vec3 middle = GetNode()->Position();
    Vec3 farthest = glm::abs(Size) * 0.5f;
    for (Body* body : model.GetAllBelow<Body>(Search::All)) {
        if (!body->GetMesh())
            continue;
        _bodies.emplace_back(body);
        const Bounds bounds = body->WorldBounds();
        farthest = glm::max(farthest, glm::max(glm::abs(bounds.Min - middle), glm::abs(bounds.Max - middle)));
    }
    // The greater reach serves both level axes: 2 along x and 3 along z give 3 for each, which
    // still holds after a quarter turn.
    const float radius = std::max(farthest.x, farthest.z);
    _reach = {{-radius, -std::abs(Size.y), -radius}, {radius, farthest.y, radius}};
}

std::optional<Collider::Entry> BodyCollider::Enter(Vec3 origin, Vec3 direction) const {
    if (!EnterBox(origin + Center - _reach.Center(), direction, _reach.Size()))
        return std::nullopt;

    std::optional<Entry> nearest = EnterBox(origin, direction, Size);
    for (const Body* body : _bodies) {
        // A body scaled to nothing has a matrix that can't be inverted.
        if (!body || !body->IsRunning() || !body->GetMesh() || glm::determinant(body->GetNode()->WorldMatrix()) == 0)
            continue;
        // Directions are not made unit length on the way, so distances mean the same in all three spaces.
        const Mat4 toBody = glm::inverse(body->GetNode()->WorldMatrix()) * GetNode()->WorldMatrix();
        // The 1 lets the matrix move the point, and the 0 keeps the direction free of any shift.
        const Vec3 from(toBody * Vec4(origin + Center, 1)), along(toBody * Vec4(direction, 0));
        const Mesh& mesh = *body->GetMesh();
        if (!EnterBox(from - mesh.Extent.Center(), along, mesh.Extent.Size()))
            continue;
        const auto corner = [&mesh](size_t index) { return mesh.Vertices[mesh.Indices[index]].Position; };
        for (size_t first = 0; first < mesh.Indices.size(); first += 3) {
            Vec2 within;
            float distance = 0;
            if (glm::intersectRayTriangle(from, along, corner(first), corner(first + 1), corner(first + 2), within,
                                          distance) &&
                distance >= 0 && (!nearest || distance < nearest->Distance))
                nearest = {distance, -direction};
        }
    }
    return nearest;
}

}  // namespace engine
