#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/orbs/OrbKinds.h"

namespace engine {
class Image;
}

namespace game {

/// An unseen orb that lies on a worker while a production window is open, so that a touch on him can be told from one
/// beside.
class UIOrbWorkerInteract : public UIOrbZooming {
public:
    /// Takes the worker, and puts the orb beneath all others.
    void SetContent(Ref<FarmWorker> worker);
    FarmWorker* Worker() const { return _worker; }

    // Nothing calls this at present.

    const std::vector<Ref<Node>>& ClickTargets() const { return _clickTargets; }

private:
    std::vector<Ref<Node>> _clickTargets;
    Ref<FarmWorker> _worker;

    BOOST_DESCRIBE_CLASS(UIOrbWorkerInteract, (UIOrbZooming), (), (), (_clickTargets))
};

/// The orb over a job that waits for a busy hero, with his portrait.
class UIOrbWorkerQueue : public UIOrbAbstractForBuilding {
public:
    void SetWorker(std::string_view chibiId);
    /// Shows a picture. An empty name keeps the old one.
    void SetContent(std::string_view icon);

private:
    void PointerClicked() override;

    Ref<Image> _icon;

    BOOST_DESCRIBE_CLASS(UIOrbWorkerQueue, (UIOrbAbstractForBuilding), (), (), (_icon))
};

}  // namespace game
