#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

enum class FieldCellStatus { Empty, Growing, Harvesting, Harvested, Collected };

/// The crop on one cell, as "Prefabs/Recipes/<recipe>" shows it. It comes up in spurts, sways once it may be collected,
/// and is pulled out with a jerk.
class FarmFieldCellVisual : public Component {
public:
    enum class AnimState { Empty, Grow_1, Grow_2, Grow_3, Harvested, Collected };

    /// The stage of growth, from 1 to 3, for a progress from 0 to 1.
    static int GrowingState(float progress);
    static AnimState PhaseOf(FieldCellStatus status, int growingAmount);

    void SetState(FieldCellStatus status, int growingAmount);
    AnimState Phase() const { return _phase; }

private:
    void Disabled() override;
    void Grow(size_t body, float size, Color tint);
    void Sway();
    void PullOut();

    /// The bodies of the sprouts, the young plant and the grown one.
    std::vector<Ref<Node>> phases;
    AnimState _phase = AnimState::Empty;

    BOOST_DESCRIBE_CLASS(FarmFieldCellVisual, (Component), (), (), (phases))
};

}  // namespace game
