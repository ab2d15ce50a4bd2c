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
    /// The life on that view's site. It is made at the first call.
    static ConstructionVisual& Of(SceneObjectView& view);

    /// A stage with a predecessor fades in while the scaffold of the stage before it still stands.
    void Begin(bool isReady, bool hadPredecessor);
    void ToggleWork(bool isEnabled);
    void ToggleScaffold(bool isEnabled);
    /// Lets the walls rise in a few steps, from 0, the first rows of bricks, to 1.
    void SetProgress(float share);

    /// Takes the walls away, and answers for how many seconds the rest should stay.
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
