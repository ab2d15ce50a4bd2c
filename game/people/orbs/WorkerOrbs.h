#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/orbs/OrbKinds.h"

namespace engine {
class Image;
}

namespace game {

/// Lies on a worker while a production window is open, so that a touch there can be told from one beside.
class UIOrbWorkerInteract : public UIOrbZooming {
public:
    /// It goes beneath the other orbs.
    void SetContent(Ref<FarmWorker> worker);
    FarmWorker* Worker() const { return _worker; }
    const std::vector<Ref<Node>>& ClickTargets() const { return _clickTargets; }

private:
    std::vector<Ref<Node>> _clickTargets;
    Ref<FarmWorker> _worker;

    BOOST_DESCRIBE_CLASS(UIOrbWorkerInteract, (UIOrbZooming), (), (), (_clickTargets))
};

/// Over a job that waits for a busy hero.
class UIOrbWorkerQueue : public UIOrbAbstractForBuilding {
public:
    /// By the id of the hero's figure.
    void SetWorker(std::string_view chibiId);
    /// Without a picture, the old one stays.
    void SetContent(std::string_view icon);

private:
    void PointerClicked() override;

    Ref<Image> _icon;

    BOOST_DESCRIBE_CLASS(UIOrbWorkerQueue, (UIOrbAbstractForBuilding), (), (), (_icon))
};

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
