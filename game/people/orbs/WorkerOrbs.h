#pragma once

#include "game/interface/orbs/OrbKinds.h"

namespace game {

/// Over a house into which a new worker has moved.
class UIOrbHiringCompleted : public UIWorldAttachableForMoving {
public:
    void Tutorial_ShowHand() { _tutorialHand->SetActive(true); }
    void Tutorial_HideHand() { _tutorialHand->SetActive(false); }

private:
    void PointerClicked() override;

    Ref<Node> _tutorialHand;

    BOOST_DESCRIBE_CLASS(UIOrbHiringCompleted, (UIWorldAttachableForMoving), (), (), (_tutorialHand))
};

/// Over the academy, when a course has ended.
class UIOrbAcademyDone : public UIWorldAttachableForMoving {
    BOOST_DESCRIBE_CLASS(UIOrbAcademyDone, (UIWorldAttachableForMoving), (), (), ())
};

}  // namespace game
