#pragma once

#include "game/interface/finding/FindRequest.h"
#include "game/interface/orbs/OrbKinds.h"

namespace game {

class PointingHand;

/// The one pointer of "show me": an arrow over the farm, or the hand on an orb or a control.
class FinderPointer : public UIWorldAttachableForMoving {
public:
    PointerType CurrentMode = PointerType::World;

    /// Points at a target. For null it goes on as it was.
    void SetToTarget(Node* target, PointerType mode);
    void Hide();
    /// The node at which the player sees it point. Null while it isn't seen.
    Node* Target() const;

    void UpdatePosition() override;
    bool PointsTheWay() const override { return true; }

private:
    using UIWorldAttachable::Hide;
    void Initialize() override;
    void HandleWindowOpened();
    /// Only the arrow hides off the screen. The hand goes with its target.
    bool CheckVisibleOnScreen() const override { return CurrentMode == PointerType::World; }

    Ref<PointingHand> _fingerIcon;
    Ref<Node> _arrowIcon;

    BOOST_DESCRIBE_CLASS(FinderPointer, (UIWorldAttachableForMoving), (), (), (_fingerIcon, _arrowIcon))
};

}  // namespace game
