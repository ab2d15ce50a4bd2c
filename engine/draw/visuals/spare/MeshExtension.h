#pragma once

#include <optional>

#include "engine/draw/visuals/Mesh.h"

// Nothing cuts meshes up at present.

namespace engine::MeshExtension {

/// One sub-mesh by itself, with only the vertices that it uses, in the order of their first use. Empty if the mesh has
/// no sub-mesh of this index.
std::optional<Mesh> GetSubmesh(const Mesh& mesh, int subMeshIndex);

}  // namespace engine::MeshExtension
