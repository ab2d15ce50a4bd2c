/*
 * Draws a frame in layers: the scene, a veil over it while a backdrop is mixed in, then the
 * canvases from back to front. While a spotlight is mixed in, a second veil goes between the lower
 * canvases and the overlays. A veil captures before it is shown, so the order of these steps must
 * stay.
 */
#include "engine/draw/Renderer.h"

#include <algorithm>
#include <thread>

#include "engine/draw/Screen.h"
#include "engine/draw/gl/Atlas.h"
#include "engine/draw/passes/ScenePass.h"
#include "engine/draw/passes/VeilPass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/paint/Painter.h"

namespace engine {
namespace {

Quality qualityLimit = Qualities::Best;

}  // namespace

struct Renderer::Parts {
    // `Scenery` is given `Pictures`, which must therefore be declared before it.
    explicit Parts(DrawStatistics& statistics) : Scenery(Pictures, statistics) {}

    Atlas Pictures;
    ScenePass Scenery;
    VeilPass BehindWindows, AroundSpotlight;
    Painter Interface;
    bool HasRehearsed = false;
};

Renderer::Renderer() : _suggestedQuality(SuggestedQuality()), _parts(std::make_unique<Parts>(_statistics)) {}

// `Parts` is complete only in this file, and `unique_ptr` needs that to delete it.
Renderer::~Renderer() = default;

Quality Renderer::SuggestedQuality() {
    const std::string_view device = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const auto isNamed = [&](std::string_view name) { return device.find(name) != std::string_view::npos; };
    if (!isNamed("llvmpipe") && !isNamed("softpipe"))
        return Qualities::Best;
    // The processor draws: eight cores can just smooth 1600 by 900 pixels.
    constexpr float PixelsPerCore = 1600 * 900 / 8;
    // With 180000 pixels a core, 1600 by 900 gives eight cores `Good` and four `Fast`. An unknown
    // number of cores counts as 0, which gives `Fast` too.
    const float pixels = Screen::Size().x * Screen::Size().y;
    return pixels <= PixelsPerCore * std::thread::hardware_concurrency() ? Qualities::Good : Qualities::Fast;
}

void Renderer::LimitQuality(Quality finest) {
    qualityLimit = finest;
}

Quality Renderer::GetQuality() const {
    // The limit holds back each part of the suggestion by itself, but not a quality that was set.
    return _chosenQuality.value_or(Quality{std::min(_suggestedQuality.Samples, qualityLimit.Samples),
                                           std::min(_suggestedQuality.ShadowTaps, qualityLimit.ShadowTaps)});
}

void Renderer::Draw() {
    _statistics = {};
    _parts->Pictures.BeginFrame();
    DrawScene();

    const std::vector<Canvas*> canvases = Canvas::BackToFront();
    const Spotlight* spotlight = Spotlight::Current();
    if (!spotlight || spotlight->Mix <= 0)
        return DrawInterface(canvases);

    // The canvases must come sorted by layer, overlays last. Without an overlay the second part is
    // empty.
    const auto overlays = std::ranges::find(canvases, CanvasLayer::Overlay, &Canvas::SortingLayer);
    DrawInterface({canvases.begin(), overlays});
    _parts->AroundSpotlight.Capture();
    _parts->AroundSpotlight.Show(*spotlight);
    DrawInterface({overlays, canvases.end()});
}

void Renderer::DrawScene() {
    const Backdrop* backdrop = Backdrop::Current();
    // A backdrop comes with its scene, so this happens behind the loading screen.
    if (backdrop && !std::exchange(_parts->HasRehearsed, true))
        _parts->BehindWindows.Rehearse();
    const float mix = backdrop ? backdrop->Mix : 0;
    // The captured picture serves until the backdrop thaws or its freeze number changes. Meanwhile
    // the scene is drawn only if `mix` is below 1.
    const bool hasPicture = backdrop && backdrop->IsFrozen() && backdrop->FreezeNumber() == _keptFreeze;
    // The scene is drawn in the usual quality even if it is blurred away: for another, the driver would compile its
    // shaders anew.
    if (mix < 1 || !hasPicture)
        _parts->Scenery.Draw(GetQuality());
    if (mix > 0 && !hasPicture) {
        _parts->BehindWindows.Capture();
        _keptFreeze = backdrop->FreezeNumber();
    }
    if (mix > 0)
        _parts->BehindWindows.Show(backdrop->Dimming, mix);
}

void Renderer::DrawInterface(std::span<Canvas* const> canvases) {
    gl::RenderTarget().Bind();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    // Premultiplied colours are added whole: half-clear white, 0.5 in each channel, gives 0.5 over
    // black.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    _parts->Interface.PaintCanvases(canvases, _statistics);
}

}  // namespace engine
