#pragma once

#include "engine/draw/gl/Gl.h"

namespace engine {

/// A fragment shader that is run over a whole target. Its input `uv` goes from 0 to 1.
class ScreenFilter : public gl::Program {
public:
    explicit ScreenFilter(std::string_view fragment)
        : Program(R"(
            out vec2 uv;
            void main() {
                uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
                gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
            })",
                  fragment) {}

    /// Draws with the filter, which must be in use. Switches off depth test and culling.
    void Run() const {
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        _noInputs.Bind();
        glDrawArrays(GL_TRIANGLES, 0, 3);
    }

private:
    gl::VertexArray _noInputs;
};

}  // namespace engine
