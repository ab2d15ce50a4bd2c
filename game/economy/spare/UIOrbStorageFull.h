// Not used by the game yet.

#pragma once

#include "game/interface/orbs/OrbKinds.h"

namespace game {

/// Says that the storage is full. A tap opens the storage, once the orb has an owner.
class UIOrbStorageFull : public UIOrbAbstractForBuilding {
public:
    void SetOwner(Node* owner) { _owner = owner; }

private:
    void PointerClicked() override;

    Ref<Node> _owner;

    BOOST_DESCRIBE_CLASS(UIOrbStorageFull, (UIOrbAbstractForBuilding), (), (), ())
};

}  // namespace game
