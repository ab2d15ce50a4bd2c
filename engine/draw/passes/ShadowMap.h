#pragma once

#include <unordered_map>
#include <vector>

#include "engine/draw/passes/MeshBuffers.h"
#include "engine/draw/passes/ScreenFilter.h"

namespace engine {

class Body;
class Camera;
class Sunlight;

/// The shadows of all bodies on the land that a camera sees. A texel is a spot of the ground, and holds the height at
/// which the sun's ray to that spot is stopped.
///
/// The map is kept from frame to frame. Only around a body that has come, gone or moved is it drawn again, and all of
/// it only when the view leaves it.
class ShadowMap {
public:
    static constexpr int Side = 2048;

    explicit ShadowMap(MeshBuffers& meshes);

    void Update(const Camera& camera, const Sunlight& light);

    /// The matrix from the world to the map's coordinates and depth, each from 0 to 1.
    const Mat4& WorldToMap() const { return _worldToMap; }
    /// The side of a texel in world units.
    float TexelSize() const { return _land.Size().x / Side; }
    /// The map itself, to be read by a shadow sampler.
    const gl::Texture& Depths() const { return _depths.DepthTexture(); }
    /// How much sun reaches the ground, already softened: most of the screen is ground, and needs only one look-up.
    const gl::Texture& SunOnGround() const { return _sunOnGround.ColorTexture(); }

private:
    struct Caster {
        std::shared_ptr<const Mesh> Shape;
        Mat4 Place;
        Rect Shadow;
        bool IsPresent = false;
    };

    bool Follow(const Camera& camera, const Sunlight& light);
    std::vector<Rect> FindChanges(const Camera& camera);
    Rect ShadowOf(const Bounds& box) const;
    void DrawDepths(const Rect& land);
    void Scissor(const Rect& land, int side, int border) const;

    MeshBuffers& _meshes;
    gl::Program _casting;
    ScreenFilter _softening;
    gl::RenderTarget _depths, _sunOnGround;

    Rect _land;
    Vec2 _fall{0};
    Mat4 _worldToMap{1};
    std::unordered_map<const Body*, Caster> _casters;
};

}  // namespace engine
