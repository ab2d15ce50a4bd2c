#include "game/farm/construction/ConstructionVisual.h"

#include "engine/draw/visuals/Body.h"
#include "engine/draw/visuals/Particles.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Template.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {
namespace {

constexpr float TransitionTime = 1.3f;
constexpr float AnimationTime = 3;
constexpr float StageRemovalTime = 1.8f;
constexpr float RiseSeconds = 0.4f;
constexpr float SinkSeconds = 0.2f;
/// Few, as the shadows of the whole farm are drawn anew while walls rise.
constexpr int WallSteps = 4;
constexpr float LowestWalls = 0.45f;
const Vec3 Flat{1, 0.01f, 1};

}  // namespace

ConstructionVisual& ConstructionVisual::Of(SceneObjectView& view) {
    auto* site = view.OffsetTransform()->Get<ConstructionVisual>();
    if (!site) {
        site = view.OffsetTransform()->Add<ConstructionVisual>();
        site->Init(view.GetSize());
    }
    return *site;
}

void ConstructionVisual::Init(Point size) {
    _visual = GetNode()->FindDeep("visual");
    _scaffold = GetNode()->FindDeep("Scaffold");
    _workVisualContainer = GetNode()->FindDeep("fx_building_smoke");
    if (_workVisualContainer)
        return;
    _workVisualContainer = Instantiate("Effects/fx_building_smoke", GetNode());
    for (Particles* dust : _workVisualContainer->GetAllBelow<Particles>())
        dust->Area *= Vec3(size.X, 1, size.Y);
}

void ConstructionVisual::Begin(bool isReady, bool hadPredecessor) {
    ToggleWork(!isReady);
    if (_scaffold)
        _scaffold->SetLocalScale(Flat);
    ToggleScaffold(true);
    if (!hadPredecessor || !_visual)
        return;
    _scaffolding.Delay(TransitionTime);
    for (Body* body : _visual->GetAllBelow<Body>()) {
        body->Opacity = 0;
        Tween(body, 0.0f, 1.0f, TransitionTime, [body](float opacity) { body->Opacity = opacity; });
    }
}

void ConstructionVisual::ToggleWork(bool isEnabled) {
    if (isEnabled)
        Particles::PlayAll(*_workVisualContainer);
    else
        Particles::StopAll(*_workVisualContainer);
}

void ConstructionVisual::ToggleScaffold(bool isEnabled) {
    if (!_scaffold)
        return;
    _scaffolding.Stop();
    _scaffolding = isEnabled ? TweenScale(this, _scaffold, 1.0f, RiseSeconds).With(Ease::OutBack)
                             : TweenScale(this, _scaffold, Flat, SinkSeconds);
}

void ConstructionVisual::SetProgress(float share) {
    const int step = static_cast<int>(std::clamp(share, 0.0f, 1.0f) * WallSteps);
    const int before = std::exchange(_step, step);
    if (step == before || !_visual)
        return;
    const Vec3 scale{1, glm::mix(LowestWalls, 1.0f, static_cast<float>(step) / WallSteps), 1};
    if (before < 0)
        _visual->SetLocalScale(scale);
    else
        TweenScale(this, _visual, scale, RiseSeconds).With(Ease::OutBack);
}

float ConstructionVisual::Deactivate(bool isFinal) {
    ToggleWork(false);
    if (_visual)
        _visual->SetActive(false);
    return isFinal ? AnimationTime : StageRemovalTime;
}

void ConstructionVisual::EndBuildingAnimation() {
    if (Node* model = GetNode()->Find("Geo"))
        TweenScale(this, model, model->LocalScale() * Flat, SinkSeconds).OnComplete([model] {
            model->SetActive(false);
        });
}

}  // namespace game
