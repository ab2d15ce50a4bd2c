#include "engine/draw/passes/ScenePass.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Frustum.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sunlight.h"
#include "engine/scene/Node.h"
#include "engine/scene/Roster.h"

namespace engine {
namespace {

GLenum ScreenFormat() {
    gl::RenderTarget().Bind();
    GLint alphaBits = 0;
    glGetIntegerv(GL_ALPHA_BITS, &alphaBits);
    return alphaBits > 0 ? GL_RGBA8 : GL_RGB8;
}

}  // namespace

ScenePass::ScenePass(Atlas& atlas, DrawStatistics& statistics)
    : _statistics(statistics),
      _meshes(statistics),
      _lit(_meshes),
      _quads(atlas, statistics),
      _screenFormat(ScreenFormat()) {}

void ScenePass::Draw(Quality quality) {
    const std::vector<Camera*> cameras = Camera::All();
    const Camera* first = cameras.empty() ? nullptr : cameras.front();
    if (!first)
        quality.Samples = 1;
    _meshes.Sweep();
    glDisable(GL_SCISSOR_TEST);
    glDepthFunc(GL_LEQUAL);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    UpdateShadows(first, quality);

    BindTarget(quality);
    const Color background = first ? first->Background : Color{0, 0, 0};
    glClearColor(background.R, background.G, background.B, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    for (const Camera* camera : cameras) {
        Collect(*camera);
        _lit.Begin(camera->Projection() * camera->View(), camera == first && _shadows ? &*_shadows : nullptr,
                   quality.ShadowTaps);
        DrawCollected(_list, *camera);
        if (!_inFront.IsEmpty())
            DrawCollected(_inFront, *camera);
    }
    if (quality.Samples > 1)
        _multisampled.CopyTo(gl::RenderTarget());
}

void ScenePass::UpdateShadows(const Camera* camera, Quality quality) {
    if (quality.ShadowTaps == 0)
        return _shadows.reset();
    if (!camera)
        return;
    if (!_shadows)
        _shadows.emplace(_meshes);
    const int64_t before = _statistics.Triangles;
    _shadows->Update(*camera, Sunlight::Current());
    _statistics.ShadowTriangles = _statistics.Triangles - before;
}

void ScenePass::BindTarget(Quality quality) {
    if (quality.Samples <= 1) {
        _multisampled = {};  // tens of megabytes, where the processor draws
        return gl::RenderTarget().Bind();
    }
    _multisampled.Ensure({glm::ivec2(Screen::Size()), _screenFormat, GL_DEPTH_COMPONENT24, quality.Samples});
    _multisampled.Bind();
}

void ScenePass::Collect(const Camera& camera) {
    const Node& eye = *camera.GetNode();
    for (DrawList* list : {&_list, &_inFront}) {
        list->Eye = eye.Position();
        list->Right = eye.Right();
        list->Up = eye.Up();
        list->Forward = eye.Forward();
        list->ShadowFall = Sunlight::Current().ShadowFall();
        list->Covers.clear();
        list->Bodies.clear();
        list->Quads.clear();
    }

    const Frustum view(camera.Projection() * camera.View());
    for (const Visual* visual : Roster<Visual>::All()) {
        if (visual->IsRunning() && visual->Opacity > 0 && view.Touches(visual->WorldBounds()) &&
            camera.Shows(*visual->GetNode()))
            visual->Submit(visual->InFront ? _inFront : _list);
    }
}

void ScenePass::DrawCollected(DrawList& list, const Camera& camera) {
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);

    const auto faded =
        std::ranges::stable_partition(list.Bodies, [](const auto& body) { return body.Look.Tint.A >= 1; });
    _lit.DrawSolid({list.Bodies.begin(), faded.begin()});
    _lit.DrawCovers(list.Covers);

    // What can be seen through is drawn from the back to the front: the quads in one batch, unless a faded body is
    // between.
    std::ranges::stable_sort(faded, {}, &DrawList::PlacedMesh::When);
    std::ranges::stable_sort(list.Quads, {}, &DrawList::Quad::When);
    auto next = list.Quads.begin();
    const auto drawQuadsUpTo = [&](auto end) {
        _quads.Draw({std::exchange(next, end), end}, camera.View(), camera.Projection());
    };
    for (const DrawList::PlacedMesh& body : faded) {
        drawQuadsUpTo(std::ranges::lower_bound(next, list.Quads.end(), body.When, {}, &DrawList::Quad::When));
        _lit.DrawFaded(body);
    }
    drawQuadsUpTo(list.Quads.end());
}

}  // namespace engine
