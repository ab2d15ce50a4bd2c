#include "engine/draw/visuals/Mesh.h"

#include <algorithm>
#include <numeric>

namespace engine {
namespace {

/// Positive where the way from a over b to c bends clockwise, seen from above.
float Bend(Vec2 a, Vec2 b, Vec2 c) {
    return (b.y - a.y) * (c.x - a.x) - (b.x - a.x) * (c.y - a.y);
}

Vec2 Direction(Vec2 from, Vec2 to) {
    return (to - from) / std::max(glm::distance(from, to), 1e-6f);
}

/// Calls `visit(before, corner, after)` for each corner.
template <class Visit>
void ForEachCorner(const Outline& outline, Visit visit) {
    const size_t count = outline.size();
    for (size_t index = 0; index < count; ++index)
        visit(outline[(index + count - 1) % count], outline[index], outline[(index + 1) % count]);
}

}  // namespace

uint32_t Mesh::AddVertex(Vec3 position, Vec3 normal, Color color) {
    Extent = Vertices.empty() ? Bounds{position, position}
                              : Bounds{glm::min(Extent.Min, position), glm::max(Extent.Max, position)};
    Vertices.push_back({position, normal, glm::u8vec4(glm::clamp(color.ToVec4(), 0.0f, 1.0f) * 255.0f + 0.5f)});
    return static_cast<uint32_t>(Vertices.size() - 1);
}

void Mesh::AddFace(std::span<const Vec3> corners, Color color) {
    Vec3 normal(0);
    for (size_t index = 2; index < corners.size(); ++index)
        normal += glm::cross(corners[index - 1] - corners[0], corners[index] - corners[0]);
    if (glm::length(normal) < 1e-9f)
        return;

    const auto first = static_cast<uint32_t>(Vertices.size());
    Vec3 before = corners.back();
    for (const Vec3& corner : corners) {
        if (corner == std::exchange(before, corner))
            continue;
        if (const uint32_t added = AddVertex(corner, glm::normalize(normal), color); added >= first + 2)
            Indices.insert(Indices.end(), {first, added - 1, added});
    }
}

void Mesh::Append(const Mesh& other, const Mat4& place, Color tint) {
    const auto firstVertex = static_cast<uint32_t>(Vertices.size());
    const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));
    for (const Vertex& vertex : other.Vertices) {
        AddVertex(Vec3(place * Vec4(vertex.Position, 1)), glm::normalize(turn * vertex.Normal),
                  Color::FromVec4(Vec4(vertex.Rgba) / 255.0f) * tint);
    }
    IsSmooth |= other.IsSmooth;

    const size_t firstIndex = Indices.size();
    if (firstIndex > 0)
        SubMeshStarts.push_back(static_cast<uint32_t>(firstIndex));
    for (const uint32_t index : other.Indices)
        Indices.push_back(firstVertex + index);
    // A mirror would turn every triangle inside out.
    if (glm::determinant(place) < 0)
        std::reverse(Indices.begin() + firstIndex, Indices.end());
}

Outline Clockwise(Outline outline) {
    float area = 0;
    ForEachCorner(outline, [&](Vec2, Vec2 corner, Vec2 after) { area += Bend(outline.front(), corner, after); });
    if (area < 0)
        std::ranges::reverse(outline);
    return outline;
}

std::vector<uint32_t> Triangulate(const Outline& outline) {
    std::vector<uint32_t> left(outline.size()), triangles;
    std::iota(left.begin(), left.end(), 0);
    // Cuts off corner after corner whose triangle holds no other corner.
    for (size_t at = 0, refused = 0; left.size() >= 3; ++at) {
        at %= left.size();
        const uint32_t ear[] = {left[(at + left.size() - 1) % left.size()], left[at], left[(at + 1) % left.size()]};
        const Vec2 a = outline[ear[0]], b = outline[ear[1]], c = outline[ear[2]];
        const auto isInside = [&](uint32_t other) {
            const Vec2 point = outline[other];
            return point != a && point != b && point != c &&
                   std::min({Bend(a, b, point), Bend(b, c, point), Bend(c, a, point)}) >= 0;
        };
        const bool isStraight = std::abs(Bend(a, b, c)) < 1e-7f;
        if (!isStraight && (Bend(a, b, c) < 0 || std::ranges::any_of(left, isInside))) {
            if (++refused > left.size())
                return {};
            continue;
        }
        if (!isStraight)
            triangles.insert(triangles.end(), std::begin(ear), std::end(ear));
        left.erase(left.begin() + at);
        refused = 0;
    }
    return triangles;
}

Outline Widened(const Outline& outline, float distance) {
    Outline widened;
    ForEachCorner(outline, [&](Vec2 before, Vec2 corner, Vec2 after) {
        const Vec2 in = Direction(before, corner), out = Direction(corner, after);
        const Vec2 along = (in + out) / std::max(1 + glm::dot(in, out), 0.2f);
        widened.push_back(corner + Vec2(-along.y, along.x) * distance);
    });
    return widened;
}

Outline Rounded(const Outline& outline, float radius) {
    constexpr int Steps = 6;
    if (radius <= 0)
        return outline;
    Outline rounded;
    ForEachCorner(outline, [&](Vec2 before, Vec2 corner, Vec2 after) {
        // An arc begins just short of a side's middle, so that two arcs never share a point.
        const auto toward = [&](Vec2 other) { return MoveToward(corner, glm::mix(corner, other, 0.49f), radius); };
        for (int step = 0; step <= Steps; ++step) {
            const float share = static_cast<float>(step) / Steps;
            rounded.push_back(
                glm::mix(glm::mix(toward(before), corner, share), glm::mix(corner, toward(after), share), share));
        }
    });
    return rounded;
}

Outline RegularOutline(int corners, float radius) {
    Outline outline;
    for (int corner = 0; corner < corners; ++corner) {
        const float angle = glm::radians(360.0f) * (corner + 0.5f) / corners;
        outline.push_back(-radius * Vec2(std::sin(angle), std::cos(angle)));
    }
    return outline;
}

Outline RectangleOutline(Vec2 size) {
    const Vec2 half = size / 2.0f;
    return {-half, {-half.x, half.y}, half, {half.x, -half.y}};
}

}  // namespace engine
