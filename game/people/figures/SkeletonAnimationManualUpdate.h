#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class CharacterSpineVisual;

/// How many frames of a clip may be left out when it is seen from far away.
enum class UpdateOptimizeType { None, Low, Medium };

/// Keeps many people cheap: the figure on its node stands still off the screen, and from a high camera calm clips are
/// shown in every second or fourth frame only. They keep their pace all the same.
class SkeletonAnimationManualUpdate : public Component {
public:
    /// Raised with 0 when the camera has come near, and with 1 when it has gone far.
    Event<int> OnChangedLodLevel;

    void SetOptimization(UpdateOptimizeType level) { _optimizeLevel = level; }

private:
    void Created() override;
    void Update(float deltaTime) override;

    /// Whether this figure moves in even frames. Half of the people do, so that no frame has them all.
    bool _updateEvenFrame = false;
    UpdateOptimizeType _optimizeLevel = UpdateOptimizeType::None;
    int _currentLod = 0;
    Ref<CharacterSpineVisual> _figure;
    Ref<Node> _cameraTransform;

    BOOST_DESCRIBE_CLASS(SkeletonAnimationManualUpdate, (Component), (), (), ())
};

}  // namespace game
