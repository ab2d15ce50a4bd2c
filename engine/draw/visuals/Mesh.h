#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

/// Coloured triangles. Their corners run clockwise, seen from outside.
struct Mesh {
    struct Vertex {
        Vec3 Position;
        Vec3 Normal;
        glm::u8vec4 Rgba;
        /// 255 where a body's second tint colours it in place of the first.
        uint8_t SecondTint = 0;
        /// Where the corner lies on a face with courses, in eighths: how many tiles along, and how many rows up from 1.
        glm::u8vec2 Course{0};
    };

    std::vector<Vertex> Vertices;
    std::vector<uint32_t> Indices;
    Bounds Extent;
    /// Where in `Indices` each mesh begins that was appended to others.
    std::vector<uint32_t> SubMeshStarts;
    /// Whether the normals of some face differ from corner to corner.
    bool IsSmooth = false;
    /// Whether some face is laid in courses.
    bool HasCourses = false;

    size_t TriangleCount() const { return Indices.size() / 3; }

    uint32_t AddVertex(Vec3 position, Vec3 normal, Color color);
    /// A flat, convex face of one colour. Corners that repeat the one before are left out, and so is a face without
    /// area.
    void AddFace(std::span<const Vec3> corners, Color color);
    /// Adds another mesh, moved and tinted, as a sub-mesh of this one.
    void Append(const Mesh& other, const Mat4& place, Color tint);
};

/// The corners of a figure on the ground, as x and z.
using Outline = std::vector<Vec2>;

inline Vec3 OnGround(Vec2 point, float height = 0) {
    return {point.x, height, point.y};
}

/// An outline with its corners in clockwise order, seen from above.
Outline Clockwise(Outline outline);
/// Triangles that fill a clockwise outline, as indices of its corners. Empty where the outline has no area, or crosses
/// itself so that it cannot be filled.
std::vector<uint32_t> Triangulate(const Outline& outline);
/// A clockwise outline moved outwards; by a negative distance, inwards.
Outline Widened(const Outline& outline, float distance);
/// Each corner replaced by an arc that begins at most `radius` before it.
Outline Rounded(const Outline& outline, float radius);
/// The outline of a regular polygon: clockwise around the origin, with a side facing -z.
Outline RegularOutline(int corners, float radius);
/// The outline of a rectangle: clockwise around the origin.
Outline RectangleOutline(Vec2 size);

}  // namespace engine
