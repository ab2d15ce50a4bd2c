#pragma once

#include <map>
#include <span>
#include <tuple>

#include "engine/draw/passes/MeshBuffers.h"

namespace engine {

class ShadowMap;

/// Draws what the sun shines on: the ground and bodies.
class LitPass {
public:
    explicit LitPass(MeshBuffers& meshes) : _meshes(meshes) {}

    /// Prepares for drawing what one camera sees. Without a shadow map there are no shadows.
    void Begin(const Mat4& worldToClip, const ShadowMap* shadows, int shadowTaps);

    void DrawSolid(std::span<DrawList::PlacedMesh> bodies);
    /// Draws the parts of the ground. Call it after `DrawSolid`, so that only what shows of the ground is painted.
    void DrawCovers(std::span<DrawList::Cover> covers);
    /// Shows only the body's nearest faces, so that it fades as a whole.
    void DrawFaded(const DrawList::PlacedMesh& body);

private:
    void UseBodyProgram(const Mesh& mesh);
    /// The program of these shaders, compiled on first use, with the light set.
    const gl::Program& Use(const char* vertex, const char* fragment, int taps, bool isSmooth = false,
                           bool hasCourses = false);

    MeshBuffers& _meshes;
    /// By fragment shader, taps, smoothness and courses.
    std::map<std::tuple<const char*, int, bool, bool>, gl::Program> _programs;
    Mat4 _worldToClip{1};
    const ShadowMap* _shadows = nullptr;
    int _shadowTaps = 0;
};

}  // namespace engine
