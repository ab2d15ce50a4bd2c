#pragma once

#include <span>
#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/draw/Quality.h"
#include "engine/draw/gl/Atlas.h"

namespace engine {

/// Draws sprites, their shadows and particles.
class QuadPass {
public:
    QuadPass(Atlas& atlas, DrawStatistics& statistics);

    /// Draws quads in their order and in one call. Bodies hide them, but they don't hide each other.
    void Draw(std::span<const DrawList::Quad> quads, const Mat4& view, const Mat4& projection);

private:
    struct Vertex {
        Vec4 Clip;
        Vec2 Texel;
        Vec4 Tint;
        Vec2 GreyAndGlow;
    };

    Atlas& _atlas;
    DrawStatistics& _statistics;
    gl::Program _program;
    gl::VertexArray _inputs;
    gl::Buffer _buffer;
    std::vector<Vertex> _vertices;
};

}  // namespace engine
