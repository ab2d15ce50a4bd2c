/*
 * Copies one sub-mesh into a mesh of its own, walking its range of indices and numbering the
 * vertices anew as they are met.
 */
#include "engine/draw/visuals/spare/MeshExtension.h"

#include <span>
#include <unordered_map>

namespace engine {

std::optional<Mesh> MeshExtension::GetSubmesh(const Mesh& mesh, int subMeshIndex) {
    const std::vector<uint32_t>& starts = mesh.SubMeshStarts;
    if (subMeshIndex < 0 || subMeshIndex > std::ssize(starts))
        return std::nullopt;
    // The first sub-mesh has no entry in the list: with starts of 6 and 12 and 18 indices, index 0
    // covers 0 to 5, and index 2 covers 12 to 17.
    const size_t begin = subMeshIndex > 0 ? starts[subMeshIndex - 1] : 0;
    const size_t end = subMeshIndex < std::ssize(starts) ? starts[subMeshIndex] : mesh.Indices.size();

    Mesh part;
    std::unordered_map<uint32_t, uint32_t> newIndices;
    for (const uint32_t index : std::span(mesh.Indices).subspan(begin, end - begin)) {
        const auto [known, isFirstUse] = newIndices.try_emplace(index);
        if (const Mesh::Vertex& vertex = mesh.Vertices[index]; isFirstUse)
            known->second = part.AddVertex(vertex.Position, vertex.Normal, Color::FromVec4(Vec4(vertex.Rgba) / 255.0f));
        part.Indices.push_back(known->second);
    }
    return part;
}

}  // namespace engine
