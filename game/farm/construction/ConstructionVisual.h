#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/core/Grid.h"

namespace game {

class SceneObjectView;

/// The life on a building site: dust while they work, the node "visual" whose walls rise, and the node "Scaffold". A
/// model without those nodes only gets the dust.
class ConstructionVisual : public Component {
public:
    /// The one below the view, which is made at the first call.
    static ConstructionVisual& Of(SceneObjectView& view);

    /// A stage that follows another fades in while that one's scaffold still stands.
    void Begin(bool isReady, bool hadPredecessor);
    void ToggleWork(bool isEnabled);
    void ToggleScaffold(bool isEnabled);
    /// From 0, the first rows of bricks, to 1. The walls rise in a few steps.
    void SetProgress(float share);

    /// Takes the walls away. The answer is for how many seconds the rest should stay.
    float Deactivate(bool isFinal);
    /// The whole site sinks into the ground.
    void EndBuildingAnimation();

private:
    void Init(Point size);

    Ref<Node> _visual, _scaffold, _workVisualContainer;
    RunningTween _scaffolding;
    int _step = -1;
};

}  // namespace game
