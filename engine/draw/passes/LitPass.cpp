#include "engine/draw/passes/LitPass.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/draw/Sunlight.h"
#include "engine/draw/passes/ShadowMap.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

constexpr const char* Uniforms = R"(
uniform mat4 worldToClip, worldToMap;
uniform vec3 toSun, sun, sky, ground;
uniform vec2 foot;  // the share of light lost at the ground, and how much of it comes back with each unit of height
uniform float texel, texelSize, ripplePhase;
)";

// All that is the same across a face is worked out for its corners: without a graphics card, pixels are what costs.
constexpr const char* BodyVertex = R"(
flat out vec4 inShade;
flat out vec3 fromSun;
out vec4 mapAndFoot;
void main() {
    vec4 world = WorldPosition();
    vec3 facing = WorldNormal();
    vec3 paint = FinishedColor() * tint.a;
    inShade = vec4(paint * mix(ground, sky, facing.y * 0.5 + 0.5), tint.a);
    fromSun = paint * sun * max(dot(facing, toSun), 0.0);
    // Looked up a little in front of the face, where the map's coarse texels cannot reach it.
    vec3 inMap = (worldToMap * (world + vec4(facing * texelSize * 1.5, 0.0))).xyz;
    mapAndFoot = vec4(inMap, 1.0 + (abs(world.y) * foot.y - foot.x) * (1.0 - max(facing.y, 0.0)));
    gl_Position = worldToClip * world;
})";

constexpr const char* BodyFragment = R"(
uniform sampler2DShadow shadows;
flat in vec4 inShade;
flat in vec3 fromSun;
in vec4 mapAndFoot;
out vec4 result;
float Tap(float x, float y) { return texture(shadows, mapAndFoot.xyz + vec3(x, y, 0.0) * texel); }
void main() {
#if TAPS == 0
    float lit = 1.0;
#elif TAPS == 1
    float lit = Tap(0.0, 0.0);
#else
    float lit = 0.25 * (Tap(-0.4, -0.9) + Tap(0.9, -0.4) + Tap(0.4, 0.9) + Tap(-0.9, 0.4));
#endif
    result = vec4((inShade.rgb + fromSun * lit) * min(mapAndFoot.w, 1.0), inShade.a);
})";

constexpr const char* CoverVertex = R"(
out vec4 paint;
out vec4 mapAndLand;
void main() {
    vec4 world = WorldPosition();
    paint = vec4(FinishedColor(), 1.0) * tint.a * color.a;
    mapAndLand = vec4((worldToMap * world).xy, world.xz);
    gl_Position = worldToClip * world;
})";

constexpr const char* CoverFragment = R"(
uniform sampler2D shadows;
in vec4 paint;
in vec4 mapAndLand;
out vec4 result;
void main() {
#if TAPS == 0
    float lit = 1.0;
#else
    float lit = texture(shadows, mapAndLand.xy).r;
#endif
    vec3 surface = paint.rgb;
#if RIPPLES
    float across = mapAndLand.z - mapAndLand.w, deep = mapAndLand.z + mapAndLand.w;
    float wave = sin(deep * 5.0 + 1.3 * sin(across * 2.1 + ripplePhase) + ripplePhase) *
                 sin(across * 1.7 + 2.0 * sin(deep * 1.3) - ripplePhase);
    surface += (0.012 * wave + 0.14 * smoothstep(0.75, 0.95, wave)) * paint.a;
#endif
    result = vec4(surface * (sky + sun * toSun.y * lit), paint.a);
})";

constexpr double RippleSeconds = 7;

}  // namespace

void LitPass::Begin(const Mat4& worldToClip, const ShadowMap* shadows, int shadowTaps) {
    _worldToClip = worldToClip;
    _shadows = shadows;
    _shadowTaps = shadows ? shadowTaps : 0;
}

void LitPass::DrawCovers(std::span<DrawList::Cover> covers) {
    std::ranges::stable_sort(covers, {}, &DrawList::Cover::When);
    // They lie in one plane, so it is their turn that decides, and not their depth.
    glDisable(GL_CULL_FACE);
    glDepthFunc(GL_ALWAYS);
    glDepthMask(GL_TRUE);
    for (const DrawList::Cover& cover : covers) {
        Use(cover.Ripples ? Surface::Water : Surface::Land);
        (cover.IsFloor ? glEnable : glDisable)(GL_DEPTH_TEST);
        (cover.Look.Tint.A < 1 ? glEnable : glDisable)(GL_BLEND);
        _meshes.Draw(cover);
    }
    glDepthFunc(GL_LEQUAL);
}

void LitPass::DrawSolid(std::span<DrawList::PlacedMesh> bodies) {
    if (bodies.empty())
        return;
    Use(Surface::Body);
    glDisable(GL_BLEND);
    _meshes.DrawAll(bodies);
}

void LitPass::DrawFaded(const DrawList::PlacedMesh& body) {
    Use(Surface::Body);
    glEnable(GL_BLEND);
    for (const bool paints : {false, true}) {
        glColorMask(paints, paints, paints, paints);
        _meshes.Draw(body);
    }
}

void LitPass::Use(Surface surface) {
    const bool isBody = surface == Surface::Body;
    const std::pair key(surface, isBody ? _shadowTaps : std::min(_shadowTaps, 1));
    if (!_programs.contains(key)) {
        _programs.try_emplace(
            key, std::string(MeshBuffers::ShaderInputs) + (isBody ? BodyVertex : CoverVertex),
            isBody ? BodyFragment : CoverFragment,
            fmt::format("#define TAPS {}\n#define RIPPLES {:d}\n{}", key.second, surface == Surface::Water, Uniforms));
    }
    const gl::Program& program = _programs.at(key);
    const Sunlight& light = Sunlight::Current();
    program.Use();
    program.Set("worldToClip", _worldToClip);
    program.Set("toSun", light.ToSun());
    program.Set("sun", light.Sun);
    program.Set("sky", light.Sky);
    program.Set("ground", light.Ground);
    program.Set("foot", Vec2(light.FootShade, light.FootShade / std::max(light.FootHeight, 0.01f)));
    program.Set("ripplePhase", static_cast<float>(glm::radians(360 * glm::fract(Clock::Time() / RippleSeconds))));
    if (_shadows) {
        program.Set("worldToMap", _shadows->WorldToMap());
        program.Set("texel", 1.0f / ShadowMap::Side);
        program.Set("texelSize", _shadows->TexelSize());
        (isBody ? _shadows->Depths() : _shadows->SunOnGround()).Bind();
    }
    if (isBody) {
        glEnable(GL_DEPTH_TEST);
        glEnable(GL_CULL_FACE);
        glDepthMask(GL_TRUE);
    }
}

}  // namespace engine
