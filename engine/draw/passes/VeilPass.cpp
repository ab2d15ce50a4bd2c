#include "engine/draw/passes/VeilPass.h"

#include <fmt/format.h>

#include "engine/draw/Screen.h"

namespace engine {
namespace {

/// The height of the blurred picture on every screen that is no lower, so that the blur looks alike on all.
constexpr float BlurredHeight = 225;
/// The steps of the blur: each averages four spots that are so many texels away. The first only halves the picture, as
/// its spots are one, between four texels of the larger one.
constexpr float BlurSteps[] = {0, 0.5f, 1.5f, 1.5f};

constexpr const char* Blur = R"(
uniform sampler2D picture;
uniform vec2 reach;
in vec2 uv;
out vec4 result;
vec4 Tap(float x, float y) { return texture(picture, uv + vec2(x, y) * reach); }
void main() {
    result = 0.25 * (Tap(-1.0, -1.0) + Tap(1.0, -1.0) + Tap(-1.0, 1.0) + Tap(1.0, 1.0));
})";

constexpr const char* Covering = R"(
uniform sampler2D picture;
uniform vec4 dimming;
uniform float share;
uniform vec4 hole;
uniform vec2 steepness;
in vec2 uv;
out vec4 result;
void main() {
    result = vec4(mix(texture(picture, uv).rgb, dimming.rgb, dimming.a), 1.0) * share;
#ifdef HOLE
    result *= smoothstep(0.0, 1.0, length(max(max(hole.xy - uv, uv - hole.zw), 0.0) * steepness));
#endif
})";

const ScreenFilter& Use(std::optional<ScreenFilter>& filter, std::string_view source) {
    if (!filter)
        filter.emplace(source);
    filter->Use();
    return *filter;
}

}  // namespace

void VeilPass::Rehearse() {
    Capture();
    for (const float mix : {0.5f, 1.0f})
        Show(Color(), mix);
}

void VeilPass::Capture() {
    const glm::ivec2 size(glm::ceil(Screen::Size() / Screen::Size().y * std::min(BlurredHeight, Screen::Size().y)));
    _half.Ensure({size * 2});
    _blurred.Ensure({size});
    _spare.Ensure({size});
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    // The picture shrinks in two steps: a single one would skip pixels, and thin things would flicker. The driver
    // compiles a copy of each kind anew at every start, which takes longer than a filter that it keeps.
    gl::RenderTarget().CopyTo(_half);

    const ScreenFilter& blur = Use(_blur, Blur);
    const gl::RenderTarget* source = &_half;
    for (const float step : BlurSteps) {
        _spare.Bind();
        source->ColorTexture().Bind();
        blur.Set("reach", step / Vec2(size));
        blur.Run();
        std::swap(_blurred, _spare);
        source = &_blurred;
    }
}

void VeilPass::Show(Color dimming, float mix) {
    Cover(Use(_whole, Covering), dimming, mix, mix < 1);
}

void VeilPass::Show(const Spotlight& spotlight) {
    const ScreenFilter& filter = Use(_holed, fmt::format("#define HOLE\n{}", Covering));
    filter.Set("hole", spotlight.Hole);
    filter.Set("steepness", Screen::Size() / Screen::Size().y / std::max(spotlight.Softness, 1e-4f));
    Cover(filter, spotlight.Dimming, spotlight.Mix, true);
}

void VeilPass::Cover(const ScreenFilter& filter, Color dimming, float mix, bool blends) {
    gl::RenderTarget().Bind();
    _blurred.ColorTexture().Bind();
    filter.Set("dimming", dimming.ToVec4());
    filter.Set("share", std::min(mix, 1.0f));
    (blends ? glEnable : glDisable)(GL_BLEND);
    filter.Run();
    glEnable(GL_BLEND);
}

}  // namespace engine
