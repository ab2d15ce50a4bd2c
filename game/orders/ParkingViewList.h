#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// Shows on the farm how one slot of the order board stands: nothing, an order, or one that can be delivered.
class ParkingViewList : public Component {
public:
    /// Shows the slot with this number, and returns whether it holds an order.
    bool UpdateList(int index);

private:
    Ref<Node> _requestIncomplete;
    /// Shown besides the other one when the order can be delivered.
    Ref<Node> _requestCompleted;

    BOOST_DESCRIBE_CLASS(ParkingViewList, (Component), (), (), (_requestIncomplete, _requestCompleted))
};

}  // namespace game
