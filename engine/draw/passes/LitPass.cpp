#include "engine/draw/passes/LitPass.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/draw/Sunlight.h"
#include "engine/draw/passes/ShadowMap.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

constexpr const char* Shared = R"(
uniform mat4 worldToClip, worldToMap;
uniform vec3 toSun, sun, sky, ground;
uniform vec2 foot;  // the share of light lost at the ground, and how much of it comes back with each unit of height
uniform float texel, texelSize, ripplePhase;
uniform vec3 patches;
uniform float patchSize;
uniform vec2 drift;
uniform sampler2D sunOnGround;

vec3 LightOnGround(vec2 inMap) {
#if TAPS == 0
    return sky + sun * toSun.y;
#else
    return sky + sun * toSun.y * texture(sunOnGround, inMap).r;
#endif
}
)";

// All that is the same across a face is worked out for its corners: without a graphics card, pixels are what costs.
constexpr const char* BodyVertex = R"(
SHADING out vec4 inShade;
SHADING out vec3 fromSun;
out vec4 mapAndFoot;
#if COURSES
out vec2 onCourses;
flat out float contrast;
#endif
void main() {
    vec4 world = WorldPosition();
    vec3 facing = WorldNormal();
    vec3 paint = Finished(color.rgb) * tint.a;
    inShade = vec4(paint * mix(ground, sky, facing.y * 0.5 + 0.5), tint.a);
    fromSun = paint * sun * max(dot(facing, toSun), 0.0);
    // Looked up a little in front of the face, where the map's coarse texels cannot reach it.
    vec3 inMap = (worldToMap * (world + vec4(facing * texelSize * 1.5, 0.0))).xyz;
    mapAndFoot = vec4(inMap, 1.0 + (abs(world.y) * foot.y - foot.x) * (1.0 - max(facing.y, 0.0)));
#if COURSES
    onCourses = course * 255.0 / 8.0;
    // Painted boards differ less than tiles do.
    contrast = course.y > 0.0 ? 0.09 + 0.15 * normal.y : 0.0;
#endif
    gl_Position = worldToClip * world;
})";

constexpr const char* BodyFragment = R"(
uniform sampler2DShadow shadows;
SHADING in vec4 inShade;
SHADING in vec3 fromSun;
in vec4 mapAndFoot;
#if COURSES
in vec2 onCourses;
flat in float contrast;
// `ModelPicture` paints the same.
float LightOnCourse() {
    float up = fract(onCourses.y), row = onCourses.y - up;
    // A joint gets no finer than a pixel, but paler, or it would flicker from afar.
    float width = max(fwidth(onCourses.y), 0.09);
    float joint = max(width - min(up, 1.0 - up), 0.0) / (width * width);
    float tile = fract(0.755 * floor(onCourses.x + 0.5 * row) + 0.57 * row);
    // Light and dark even out, and the whole keeps its colour.
    return 1.0 + contrast * (0.6 * tile - 0.2 - 0.09 * joint);
}
#else
float LightOnCourse() { return 1.0; }
#endif
out vec4 result;
float Tap(float x, float y) { return texture(shadows, mapAndFoot.xyz + vec3(x, y, 0.0) * texel); }
void main() {
#if TAPS == 0
    float lit = 1.0;
#elif TAPS == 1
    float lit = Tap(0.0, 0.0);
#else
    float lit = (Tap(-0.3, -0.9) + Tap(0.93, 0.19) + Tap(-0.63, 0.71)) / 3.0;
#endif
    result = vec4((inShade.rgb + fromSun * lit) * min(mapAndFoot.w, 1.0) * LightOnCourse(), inShade.a);
})";

constexpr const char* CoverVertex = R"(
out vec4 paint;
out vec2 inMap;
out vec2 spot;
void main() {
    vec4 world = WorldPosition();
    paint = vec4(Finished(color.rgb), 1.0) * tint.a;
    inMap = (worldToMap * world).xy;
    spot = world.xz - drift;
    gl_Position = worldToClip * world;
})";

constexpr const char* PlainFragment = R"(
in vec4 paint;
in vec2 inMap;
out vec4 result;
void main() {
    result = vec4(paint.rgb * LightOnGround(inMap), paint.a);
})";

constexpr const char* RipplesFragment = R"(
in vec4 paint;
in vec2 inMap;
in vec2 spot;
out vec4 result;
void main() {
    float across = spot.x - spot.y, deep = spot.x + spot.y;
    float wave = sin(deep * 5.0 + 1.3 * sin(across * 2.1 + ripplePhase) + ripplePhase) *
                 sin(across * 1.7 + 2.0 * sin(deep * 1.3) - ripplePhase);
    float glint = 0.012 * wave + 0.14 * smoothstep(0.75, 0.95, wave);
    result = vec4((paint.rgb + glint * paint.a) * LightOnGround(inMap), paint.a);
})";

// The patches are three waves in directions that never line up. That costs less than a texture or a fine grid would.
constexpr const char* PatchesVertex = R"(
flat out vec4 paint;
flat out vec3 towardsPatch;
out vec2 inMap;
out vec3 phases;
void main() {
    vec4 world = WorldPosition();
    paint = vec4(Finished(color.rgb), 1.0) * tint.a;
    towardsPatch = Finished(patches) * tint.a - paint.rgb;
    inMap = (worldToMap * world).xy;
    phases = world.xz * mat3x2(0.41, 0.13, -0.17, 0.31, 0.37, 0.61) / patchSize;
    gl_Position = worldToClip * world;
})";

constexpr const char* PatchesFragment = R"(
flat in vec4 paint;
flat in vec3 towardsPatch;
in vec2 inMap;
in vec3 phases;
out vec4 result;
float Wave(float phase) {
    float ramp = abs(fract(phase) - 0.5);
    return ramp * ramp * (12.0 - 16.0 * ramp);
}
void main() {
    float first = Wave(phases.x), second = Wave(phases.y + 0.3 * first), third = Wave(phases.z + 0.4 * second);
    float share = 0.35 * (first + second) + 0.3 * third;
    result = vec4((paint.rgb + towardsPatch * share) * LightOnGround(inMap), paint.a);
})";

constexpr const char* GlazeVertex = R"(
out vec4 paint;
void main() {
    paint = vec4(Finished(color.rgb), 1.0) * color.a * tint.a;
    gl_Position = worldToClip * WorldPosition();
})";

constexpr const char* GlazeFragment = R"(
in vec4 paint;
out vec4 result;
void main() {
    result = paint;
})";

/// The shaders of each `CoverPattern`.
constexpr std::pair<const char*, const char*> CoverShaders[] = {{CoverVertex, PlainFragment},
                                                                {PatchesVertex, PatchesFragment},
                                                                {CoverVertex, RipplesFragment},
                                                                {GlazeVertex, GlazeFragment}};

constexpr double RippleSeconds = 7;

}  // namespace

void LitPass::Begin(const Mat4& worldToClip, const ShadowMap* shadows, int shadowTaps) {
    _worldToClip = worldToClip;
    _shadows = shadows;
    _shadowTaps = shadows ? shadowTaps : 0;
}

void LitPass::DrawSolid(std::span<DrawList::PlacedMesh> bodies) {
    glDisable(GL_BLEND);
    const auto surfaceOf = [](const auto& body) {
        return std::pair((*body.Shape)->IsSmooth, (*body.Shape)->HasCourses);
    };
    std::ranges::sort(bodies, {}, surfaceOf);
    for (auto first = bodies.begin(); first != bodies.end();) {
        const auto end = std::ranges::upper_bound(first, bodies.end(), surfaceOf(*first), {}, surfaceOf);
        UseBodyProgram(**first->Shape);
        _meshes.DrawAll({std::exchange(first, end), end});
    }
}

void LitPass::DrawCovers(std::span<DrawList::Cover> covers) {
    std::ranges::stable_sort(covers, {}, &DrawList::Cover::When);
    // All covers lie in one plane, so among them it is their turn that decides, and not their depth.
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_FALSE);
    glDisable(GL_CULL_FACE);
    if (_shadows)
        _shadows->SunOnGround().Bind();
    for (const DrawList::Cover& cover : covers) {
        const auto [vertex, fragment] = CoverShaders[static_cast<int>(cover.Pattern)];
        const gl::Program& program = Use(vertex, fragment, std::min(_shadowTaps, 1));
        program.Set("patches", Vec3(cover.Patches.ToVec4()));
        program.Set("patchSize", cover.PatchSize);
        program.Set("drift", cover.Drift);
        (cover.Look.Tint.A < 1 || cover.Pattern == CoverPattern::Glaze ? glEnable : glDisable)(GL_BLEND);
        _meshes.Draw(cover);
    }
}

void LitPass::DrawFaded(const DrawList::PlacedMesh& body) {
    UseBodyProgram(**body.Shape);
    glEnable(GL_BLEND);
    for (const bool paints : {false, true}) {
        glColorMask(paints, paints, paints, paints);
        _meshes.Draw(body);
    }
}

void LitPass::UseBodyProgram(const Mesh& mesh) {
    Use(BodyVertex, BodyFragment, _shadowTaps, mesh.IsSmooth, mesh.HasCourses);
    if (_shadows)
        _shadows->Depths().Bind();
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glDepthMask(GL_TRUE);
}

const gl::Program& LitPass::Use(const char* vertex, const char* fragment, int taps, bool isSmooth, bool hasCourses) {
    const std::tuple key(fragment, taps, isSmooth, hasCourses);
    if (!_programs.contains(key)) {
        _programs.try_emplace(key, fmt::format("{}{}", MeshBuffers::ShaderInputs, vertex), fragment,
                              fmt::format("#define TAPS {}\n#define SHADING {}\n#define COURSES {:d}\n{}", taps,
                                          isSmooth ? "smooth" : "flat", hasCourses, Shared));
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
    }
    return program;
}

}  // namespace engine
