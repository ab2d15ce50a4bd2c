#include "engine/draw/passes/ShadowMap.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sunlight.h"
#include "engine/draw/visuals/Body.h"
#include "engine/scene/Node.h"
#include "engine/scene/Roster.h"

namespace engine {
namespace {

constexpr float Highest = 40, Lowest = -8;
constexpr int GroundSide = ShadowMap::Side / 2;
/// Texels at the rim in which nothing is drawn, so that there is sun everywhere beyond the map.
constexpr int Border = 8;
/// How many texels beyond a shadow its soft edge reaches.
constexpr float SoftReach = 6;
constexpr float FarthestShadow = 90;
/// The map covers this much more than is seen, and its width changes by this factor.
constexpr float Slack = 1.15f;
constexpr size_t MostRepairs = 24;
constexpr float LeastOpacity = 0.5f;

constexpr const char* CastingVertex = R"(
uniform mat4 worldToMap;
void main() {
    gl_Position = vec4((worldToMap * WorldPosition()).xyz * 2.0 - 1.0, 1.0);
})";

constexpr const char* Softening = R"(
uniform sampler2DShadow depths;
uniform float groundDepth;
uniform float texel;
in vec2 uv;
out vec4 result;
float Tap(float x, float y) { return texture(depths, vec3(uv + vec2(x, y) * texel, groundDepth)); }
void main() {
    result = vec4(0.2 * (Tap(0.0, 0.0) + Tap(-1.0, -2.0) + Tap(2.0, -1.0) + Tap(1.0, 2.0) + Tap(-2.0, 1.0)));
})";

Rect LandSeenBy(const Camera& camera) {
    const auto spotAt = [&](Vec2 corner) {
        const Ray ray = camera.ScreenToRay(corner * Screen::Size());
        const float toGround = ray.Direction.y < 0 ? -ray.Origin.y / ray.Direction.y : FarthestShadow;
        const Vec3 spot = ray.At(std::clamp(toGround, 0.0f, FarthestShadow));
        return Rect{{spot.x, spot.z}, {spot.x, spot.z}};
    };
    return Union(Union(spotAt({0, 0}), spotAt({1, 0})), Union(spotAt({0, 1}), spotAt({1, 1})));
}

}  // namespace

ShadowMap::ShadowMap(MeshBuffers& meshes)
    : _meshes(meshes),
      _casting(fmt::format("{}{}", MeshBuffers::ShaderInputs, CastingVertex), "void main() {}"),
      _softening(Softening),
      _depths({glm::ivec2(Side), GL_NONE, GL_DEPTH_COMPONENT16}),
      _sunOnGround({glm::ivec2(GroundSide), GL_R8}) {
    Depths().Bind();
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
}

void ShadowMap::Update(const Camera& camera, const Sunlight& light) {
    const bool hasMoved = Follow(camera, light);
    std::vector<Rect> repairs = FindChanges(camera);
    if (hasMoved || repairs.size() > MostRepairs)
        repairs = {_land};
    if (repairs.empty())
        return;

    glDisable(GL_BLEND);
    glDepthMask(GL_TRUE);
    _depths.Bind();
    for (const Rect& repair : repairs)
        DrawDepths(repair);

    _sunOnGround.Bind();
    Depths().Bind();
    _softening.Use();
    _softening.Set("texel", 1.0f / Side);
    // The look-up is a little below the ground, or the bases of bodies would let the sun through.
    _softening.Set("groundDepth", (_worldToMap * Vec4(0, -0.02f, 0, 1)).z);
    for (const Rect& repair : repairs) {
        Scissor(repair, GroundSide, 0);
        _softening.Run();
    }
    glDisable(GL_SCISSOR_TEST);
}

bool ShadowMap::Follow(const Camera& camera, const Sunlight& light) {
    const Rect seen = LandSeenBy(camera);
    float width = std::max(light.ShadowRange, 1.0f);
    while (width < std::max(seen.Size().x, seen.Size().y) * Slack)
        width *= Slack;
    const bool suits = _land.Contains(seen.Min) && _land.Contains(seen.Max) && _land.Size().x < width * Slack * 1.01f;
    if (suits && _fall == light.ShadowFall())
        return false;

    // The map moves by whole texels, so that the shadows' edges stay as they are.
    const float step = width / GroundSide;
    const Vec2 corner = glm::round((seen.Center() - width / 2) / step) * step;
    _land = {corner, corner + width};
    _fall = light.ShadowFall();
    _worldToMap = Mat4(Vec4(1 / width, 0, 0, 0), Vec4(_fall / width, -1 / (Highest - Lowest), 0),
                       Vec4(0, 1 / width, 0, 0), Vec4(-corner / width, Highest / (Highest - Lowest), 1));
    _casters.clear();
    return true;
}

std::vector<Rect> ShadowMap::FindChanges(const Camera& camera) {
    std::vector<Rect> changes;
    const auto note = [&](const Rect& shadow) {
        if (!Overlap(shadow, _land) || changes.size() > MostRepairs)
            return;
        const auto near = std::ranges::find_if(changes, [&](const Rect& other) { return Overlap(shadow, other); });
        if (near == changes.end())
            changes.push_back(shadow);
        else
            *near = Union(*near, shadow);
    };

    for (const Body* body : Roster<Body>::All()) {
        if (!body->IsRunning() || !body->CastsShadow || !body->GetMesh() ||
            body->Opacity * body->Tint.A < LeastOpacity || !camera.Shows(*body->GetNode()))
            continue;
        Caster& caster = _casters[body];
        caster.IsPresent = true;
        if (caster.Shape == body->GetMesh() && caster.Place == body->GetNode()->WorldMatrix())
            continue;
        if (caster.Shape)
            note(caster.Shadow);
        caster = {body->GetMesh(), body->GetNode()->WorldMatrix(), ShadowOf(body->WorldBounds()), true};
        note(caster.Shadow);
    }
    for (auto entry = _casters.begin(); entry != _casters.end();) {
        const bool isPresent = std::exchange(entry->second.IsPresent, false);
        if (!isPresent)
            note(entry->second.Shadow);
        entry = isPresent ? std::next(entry) : _casters.erase(entry);
    }
    return changes;
}

Rect ShadowMap::ShadowOf(const Bounds& box) const {
    const Vec2 low = _fall * box.Min.y, high = _fall * box.Max.y;
    const float reach = SoftReach * TexelSize();
    return {Vec2(box.Min.x, box.Min.z) + glm::min(low, high) - reach,
            Vec2(box.Max.x, box.Max.z) + glm::max(low, high) + reach};
}

void ShadowMap::DrawDepths(const Rect& land) {
    std::vector<DrawList::PlacedMesh> casters;
    for (const auto& [body, caster] : _casters) {
        if (Overlap(caster.Shadow, land))
            casters.push_back({&caster.Shape, &caster.Place});
    }
    // Without the scissors, clearing all is much faster and takes in the border.
    Scissor(land, Side, Border);
    (land == _land ? glDisable : glEnable)(GL_SCISSOR_TEST);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
    _casting.Use();
    _casting.Set("worldToMap", _worldToMap);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    // Only the sides that face away from the sun are drawn: then no lit face can shade itself.
    glCullFace(GL_FRONT);
    _meshes.DrawAll(casters);
    glCullFace(GL_BACK);
}

void ShadowMap::Scissor(const Rect& land, int side, int border) const {
    const auto texelAt = [&](Vec2 spot) {
        const Vec2 texel = glm::round((spot - _land.Min) / _land.Size() * Vec2(side));
        return glm::ivec2(glm::clamp(texel, Vec2(border), Vec2(side - border)));
    };
    const glm::ivec2 min = texelAt(land.Min), max = texelAt(land.Max);
    glScissor(min.x, min.y, max.x - min.x, max.y - min.y);
}

}  // namespace engine
