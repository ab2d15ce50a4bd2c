#include "engine/draw/Renderer.h"

#include <thread>

#include "engine/draw/Atlas.h"
#include "engine/draw/passes/ScenePass.h"
#include "engine/ui/Painter.h"

namespace engine {

struct Renderer::Parts {
    explicit Parts(DrawStatistics& statistics) : Scenery(Pictures, statistics) {}

    Atlas Pictures;
    ScenePass Scenery;
    Painter Interface;
};

Renderer::Renderer() : _quality(SuggestedQuality()), _parts(std::make_unique<Parts>(_statistics)) {}

Renderer::~Renderer() = default;

Quality Renderer::SuggestedQuality() {
    const std::string_view device = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const auto isNamed = [&](std::string_view name) { return device.find(name) != std::string_view::npos; };
    if (!isNamed("llvmpipe") && !isNamed("softpipe"))
        return Qualities::Best;
    // The processor draws.
    return std::thread::hardware_concurrency() >= 8 ? Qualities::Good : Qualities::Fast;
}

void Renderer::Draw() {
    _statistics = {};
    _parts->Pictures.BeginFrame();
    DrawScene();

    // The interface is painted here: the screen is bound, without depth test or culling, and blends premultiplied.
    gl::RenderTarget().Bind();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    _parts->Interface.PaintCanvases(_statistics);
}

void Renderer::DrawScene() {
    _parts->Scenery.Draw(_quality);
}

}  // namespace engine
