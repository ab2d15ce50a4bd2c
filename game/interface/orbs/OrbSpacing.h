#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class UIWorldAttachable;

/// Moves the bubbles over the farm a little aside, so that they lie neither on each other nor under the display's
/// buttons. Called once a frame: a bubble glides when something comes too close, and otherwise rides along with what it
/// hangs over.
void SpaceOutOrbs(const std::vector<Ref<UIWorldAttachable>>& orbs, float deltaTime);

/// Keeps the farm's bubbles from sliding under a row of the display's buttons: `<Add.OrbFence to="1 0"/>` holds them on
/// its right, until what they hang over has gone far beyond. Without a way out, as on a panel that lies over the farm,
/// it fades them, or they would look out from under it, cut in half.
class OrbFence : public Component {
public:
    /// The way that takes a bubble out from under the row.
    Vec2 WayOut(const Rect& bubble) const;
    /// The same for all rows that the display has.
    static Vec2 WayOutOfAll(const Rect& bubble);
    /// Whether the bubble lies under a panel.
    static bool IsUnderPanel(const Rect& bubble);

private:
    Rect Row() const;
    void Enabled() override;
    void Disabled() override;

    Vec2 _to{0};

    BOOST_DESCRIBE_CLASS(OrbFence, (Component), (), (), (_to))
};

}  // namespace game
