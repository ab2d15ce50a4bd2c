#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// Tells whether a camera sees the body or sprite of its node, so that a view can rest while nobody looks.
class RendererVisibleChecker : public Component {
public:
    bool IsVisible() const { return _isVisible; }

    /// Comes with true when the body comes into view, and with false when it leaves it.
    Event<bool> BecameVisible;

private:
    void Created() override;
    void SetVisible(bool isVisible);

    bool _isVisible = false;

    BOOST_DESCRIBE_CLASS(RendererVisibleChecker, (Component), (), (), ())
};

}  // namespace game
