#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "game/Game.h"

namespace game {

// Nothing uses this component yet.

/// Tells a lesson that waits for it of a tap on something of the farm.
class ClickableObject : public Component, public ClickHandler {
public:
    Event<ClickableObject*> OnClick;

    /// What the lesson's hand points at: the node itself, unless the template names a better one.
    Node* TutorialAnchor() const { return _tutorialAnchor ? _tutorialAnchor.Get() : GetNode(); }
    void OnPointerClick(const PointerEvent& event) override;

private:
    OptionalRef<Node> _tutorialAnchor;

    BOOST_DESCRIBE_CLASS(ClickableObject, (Component), (), (), (_tutorialAnchor))
};

}  // namespace game
