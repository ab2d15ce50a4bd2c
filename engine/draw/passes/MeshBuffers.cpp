#include "engine/draw/passes/MeshBuffers.h"

#include <algorithm>

namespace engine {
namespace {

bool IsMirrored(const DrawList::PlacedMesh& placed) {
    return glm::determinant(glm::mat3(*placed.Place)) < 0;
}

/// What the instances of one call have in common.
auto KindOf(const DrawList::PlacedMesh& placed) {
    return std::pair(placed.Shape->get(), IsMirrored(placed));
}

}  // namespace

const char* const MeshBuffers::ShaderInputs = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 rowX;
layout(location = 4) in vec4 rowY;
layout(location = 5) in vec4 rowZ;
layout(location = 6) in vec4 tint;
layout(location = 7) in vec2 greyAndGlow;
layout(location = 8) in vec3 secondTint;
layout(location = 9) in float takesSecondTint;
layout(location = 10) in vec2 course;

vec4 WorldPosition() {
    vec4 local = vec4(position, 1.0);
    return vec4(dot(rowX, local), dot(rowY, local), dot(rowZ, local), 1.0);
}

vec3 WorldNormal() {
    // Dividing by the squared scale keeps normals upright on a stretched body.
    vec3 scaled = normal / (rowX.xyz * rowX.xyz + rowY.xyz * rowY.xyz + rowZ.xyz * rowZ.xyz + 1e-8);
    return normalize(vec3(dot(rowX.xyz, scaled), dot(rowY.xyz, scaled), dot(rowZ.xyz, scaled)));
}

vec3 Finished(vec3 paint) {
    vec3 grey = vec3(dot(paint, vec3(0.3, 0.59, 0.11)));
    return mix(mix(paint, grey, greyAndGlow.x) * mix(tint.rgb, secondTint, takesSecondTint), vec3(1.25), greyAndGlow.y);
}
)";

void MeshBuffers::DrawAll(std::span<DrawList::PlacedMesh> list) {
    // The nearest first, so that fewer pixels are painted twice.
    std::ranges::sort(list, {}, [](const auto& placed) { return std::pair(KindOf(placed), -placed.When.Nearness); });
    for (auto first = list.begin(); first != list.end();) {
        const auto end = std::ranges::upper_bound(first, list.end(), KindOf(*first), {}, KindOf);
        DrawAlike({std::exchange(first, end), end});
    }
}

void MeshBuffers::Sweep() {
    std::erase_if(_copies, [](const auto& entry) { return entry.second.Original.expired(); });
}

MeshBuffers::Copy& MeshBuffers::CopyOf(const std::shared_ptr<const Mesh>& mesh) {
    const auto [entry, isNew] = _copies.try_emplace(mesh.get());
    Copy& copy = entry->second;
    if (!isNew)
        return copy;
    using Vertex = Mesh::Vertex;
    copy.Original = mesh;
    copy.Inputs.Feed(copy.Vertices, sizeof(Vertex),
                     {{3, offsetof(Vertex, Position)},
                      {3, offsetof(Vertex, Normal)},
                      {4, offsetof(Vertex, Rgba), GL_UNSIGNED_BYTE}});
    copy.Inputs.Feed(copy.Instances, sizeof(Instance),
                     {{4, 0},
                      {4, sizeof(Vec4)},
                      {4, 2 * sizeof(Vec4)},
                      {4, offsetof(Instance, Tint)},
                      {2, offsetof(Instance, GreyAndGlow)},
                      {3, offsetof(Instance, SecondTint)}},
                     gl::Per::Instance, 3);
    copy.Inputs.Feed(
        copy.Vertices, sizeof(Vertex),
        {{1, offsetof(Vertex, SecondTint), GL_UNSIGNED_BYTE}, {2, offsetof(Vertex, Course), GL_UNSIGNED_BYTE}},
        gl::Per::Vertex, 9);
    copy.Vertices.Fill(mesh->Vertices, GL_STATIC_DRAW);
    copy.Indices.Fill(mesh->Indices, GL_STATIC_DRAW);
    return copy;
}

void MeshBuffers::DrawAlike(std::span<const DrawList::PlacedMesh> alike) {
    _instances.clear();
    for (const DrawList::PlacedMesh& placed : alike) {
        _instances.push_back({glm::mat3x4(glm::transpose(*placed.Place)),
                              placed.Look.Tint.ToVec4(),
                              {placed.Look.Grey, placed.Look.Glow},
                              placed.SecondTint.ToVec4()});
    }
    const std::shared_ptr<const Mesh>& mesh = *alike.front().Shape;
    Copy& copy = CopyOf(mesh);
    copy.Inputs.Bind();
    copy.Instances.Fill(_instances);
    glFrontFace(IsMirrored(alike.front()) ? GL_CCW : GL_CW);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(mesh->Indices.size()), GL_UNSIGNED_INT, nullptr,
                            static_cast<GLsizei>(alike.size()));
    _statistics.CountCall(mesh->TriangleCount() * alike.size());
}

}  // namespace engine
