#pragma once

#include <optional>

#include "engine/draw/passes/LitPass.h"
#include "engine/draw/passes/QuadPass.h"
#include "engine/draw/passes/ShadowMap.h"

namespace engine {

class Camera;

/// Draws what the running cameras see onto the screen, each over the one before. Only the first has shadows.
class ScenePass {
public:
    ScenePass(Atlas& atlas, DrawStatistics& statistics);

    void Draw(Quality quality);

private:
    void UpdateShadows(const Camera* camera, Quality quality);
    void BindTarget(Quality quality);
    void Collect(const Camera& camera);
    void DrawCollected(DrawList& list, const Camera& camera);

    DrawStatistics& _statistics;
    MeshBuffers _meshes;
    LitPass _lit;
    QuadPass _quads;
    std::optional<ShadowMap> _shadows;
    /// Samples can only be resolved into a picture of their own format.
    GLenum _screenFormat;
    gl::RenderTarget _multisampled;
    /// What is in front is drawn after all else, and with depths of its own.
    DrawList _list, _inFront;
};

}  // namespace engine
