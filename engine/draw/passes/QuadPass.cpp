#include "engine/draw/passes/QuadPass.h"

namespace engine {
namespace {

constexpr const char* VertexShader = R"(
layout(location = 0) in vec4 clip;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 tintIn;
layout(location = 3) in vec2 greyAndGlowIn;
uniform vec2 sheetSize;
out vec2 uv;
flat out vec4 tint;
flat out vec2 greyAndGlow;
void main() {
    uv = texel / sheetSize;
    tint = tintIn;
    greyAndGlow = greyAndGlowIn;
    gl_Position = clip;
})";

constexpr const char* FragmentShader = R"(
uniform sampler2D sheet;
in vec2 uv;
flat in vec4 tint;
flat in vec2 greyAndGlow;
out vec4 result;
void main() {
    vec4 color = texture(sheet, uv, -0.4);
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), greyAndGlow.x);
    result = color * tint;
    result.rgb = mix(result.rgb, vec3(result.a), greyAndGlow.y);
})";

constexpr Vec2 Corners[] = {{0, 0}, {0, 1}, {1, 1}, {0, 0}, {1, 1}, {1, 0}};

/// Where a point of the camera's space is on the screen, with the depth that it would have `lead` nearer.
Vec4 Project(Vec4 seen, float lead, const Mat4& projection) {
    Vec4 clip = projection * seen;
    const Vec4 nearer = clip - projection[2] * lead;
    if (clip.z > -clip.w)
        clip.z = clip.w * (nearer.z > -nearer.w ? nearer.z / nearer.w : -0.9999f);
    return clip;
}

}  // namespace

QuadPass::QuadPass(Atlas& atlas, DrawStatistics& statistics)
    : _atlas(atlas), _statistics(statistics), _program(VertexShader, FragmentShader) {
    _inputs.Feed(_buffer, sizeof(Vertex),
                 {{4, offsetof(Vertex, Clip)},
                  {2, offsetof(Vertex, Texel)},
                  {4, offsetof(Vertex, Tint)},
                  {2, offsetof(Vertex, GreyAndGlow)}});
}

void QuadPass::Draw(std::span<const DrawList::Quad> quads, const Mat4& view, const Mat4& projection) {
    if (quads.empty())
        return;
    _vertices.clear();
    for (const DrawList::Quad& quad : quads) {
        const Rect texels = _atlas.Place(*quad.Picture);
        const Color tint = quad.Look.Tint;
        // Light that is added covers nothing.
        const Vec4 premultiplied = Vec4(tint.R, tint.G, tint.B, quad.IsAdditive ? 0 : 1) * tint.A;
        for (const Vec2& corner : Corners) {
            const Vec3 world = quad.BottomLeft + quad.Across * corner.x + quad.Up * corner.y;
            _vertices.push_back(
                {Project(view * Vec4(world, 1), glm::mix(quad.Lead[0], quad.Lead[1], corner.y), projection),
                 texels.Min + texels.Size() * Vec2(corner.x, 1 - corner.y),
                 premultiplied,
                 {quad.Look.Grey, quad.Look.Glow}});
        }
    }

    _program.Use();
    _program.Set("sheetSize", Vec2(_atlas.Sheet().Size()));
    _atlas.Sheet().Bind();
    _inputs.Bind();
    _buffer.Fill(_vertices);
    glEnable(GL_BLEND);
    glEnable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glDrawArrays(GL_TRIANGLES, 0, static_cast<GLsizei>(_vertices.size()));
    _statistics.CountCall(2 * quads.size());
    _statistics.Sprites += static_cast<int>(quads.size());
}

}  // namespace engine
