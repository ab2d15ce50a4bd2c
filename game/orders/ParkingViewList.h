#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// Shows on the farm how one slot of the order board stands: nothing, an order, or one that can be delivered.
class ParkingViewList : public Component {
public:
    /// Whether the slot holds an order.
    bool UpdateList(int index);

private:
    Ref<Node> _requestIncomplete;
    Ref<Node> _requestCompleted;  // shown together with the other

    BOOST_DESCRIBE_CLASS(ParkingViewList, (Component), (), (), (_requestIncomplete, _requestCompleted))
};

}  // namespace game
