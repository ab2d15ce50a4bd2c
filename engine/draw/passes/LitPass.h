#pragma once

#include <map>
#include <span>

#include "engine/draw/passes/MeshBuffers.h"

namespace engine {

class ShadowMap;

/// Draws what the sun shines on: the ground and bodies.
class LitPass {
public:
    explicit LitPass(MeshBuffers& meshes) : _meshes(meshes) {}

    /// For one camera. Without a map there are no shadows.
    void Begin(const Mat4& worldToClip, const ShadowMap* shadows, int shadowTaps);

    /// Before any body.
    void DrawCovers(std::span<DrawList::Cover> covers);
    void DrawSolid(std::span<DrawList::PlacedMesh> bodies);
    /// Shows only the body's nearest faces, so that it fades as a whole.
    void DrawFaded(const DrawList::PlacedMesh& body);

private:
    enum class Surface { Body, Land, Water };

    void Use(Surface surface);

    MeshBuffers& _meshes;
    std::map<std::pair<Surface, int>, gl::Program> _programs;
    Mat4 _worldToClip{1};
    const ShadowMap* _shadows = nullptr;
    int _shadowTaps = 0;
};

}  // namespace engine
