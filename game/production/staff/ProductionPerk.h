#pragma once

#include "game/core/EventPayloads.h"
#include "game/player/state/WorkerStates.h"

namespace cfg {
struct WorkerPerk;
}

namespace game {

/// A lasting bonus that a worker brings to the building in which he works. It hooks itself in there, as the owner of
/// what it adds; perks of several workers act side by side.
class ProductionPerk : public Object {
public:
    /// The state outlives the perk, and names a document.
    explicit ProductionPerk(PerkState& state) : State(state) {}

    PerkState& State;
    const cfg::WorkerPerk& Data() const;

    virtual void OnAssignWorker(ProductionObjectBase& target, FarmWorker& worker) = 0;
    /// Takes the perk off the hooks that all production buildings have.
    virtual void OnFreeWorker(ProductionObjectBase& target, FarmWorker& worker);
};

namespace ProductionPerkGetter {

/// Of the class that the document's type names.
Own<ProductionPerk> GetPerkAction(PerkState& perkState);

}  // namespace ProductionPerkGetter
}  // namespace game
