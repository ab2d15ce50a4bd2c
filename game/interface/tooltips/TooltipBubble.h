#pragma once

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// The paper of a tooltip. It stands above or below its parent's place, stays on the screen, and keeps its tail on
/// that place: `<Use template="UI/Tooltips/Bubble">`.
class TooltipBubble : public Component {
public:
    /// Places the bubble so that its tail ends at a distance from the place. It takes the side that is asked for,
    /// unless only the other has room.
    void Stand(float distance, bool above = true);

private:
    Ref<Node> _lowerTail, _upperTail;

    BOOST_DESCRIBE_CLASS(TooltipBubble, (Component), (), (), (_lowerTail, _upperTail))
};

}  // namespace game
