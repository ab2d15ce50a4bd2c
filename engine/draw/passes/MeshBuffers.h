#pragma once

#include <memory>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/draw/Quality.h"
#include "engine/draw/gl/Gl.h"

namespace engine {

/// The graphics device's copies of meshes, and the drawing of their instances.
class MeshBuffers {
public:
    /// What a vertex shader for meshes begins with: its inputs, and what they amount to.
    static const char* const ShaderInputs;

    explicit MeshBuffers(DrawStatistics& statistics) : _statistics(statistics) {}

    /// Draws meshes with the program in use: in one call for each mesh, and one more for its mirrored instances.
    /// Reorders the list.
    void DrawAll(std::span<DrawList::PlacedMesh> list);
    void Draw(const DrawList::PlacedMesh& one) { DrawAlike({&one, 1}); }

    /// Frees the copies of meshes that are gone. Must be called before each frame: a new one may have their address.
    void Sweep();

private:
    struct Instance {
        glm::mat3x4 Rows;
        Vec4 Tint;
        Vec2 GreyAndGlow;
        Vec3 SecondTint;
    };
    struct Copy {
        std::weak_ptr<const Mesh> Original;
        gl::VertexArray Inputs;
        gl::Buffer Vertices, Indices{GL_ELEMENT_ARRAY_BUFFER}, Instances;
    };

    Copy& CopyOf(const std::shared_ptr<const Mesh>& mesh);
    void DrawAlike(std::span<const DrawList::PlacedMesh> alike);

    DrawStatistics& _statistics;
    std::unordered_map<const Mesh*, Copy> _copies;
    std::vector<Instance> _instances;
};

}  // namespace engine
