#pragma once

#include "game/core/EventPayloads.h"
#include "game/player/state/WorkerStates.h"

namespace cfg {
struct WorkerPerk;
}

namespace game {

/// A lasting bonus that a worker brings to the building in which he works. While he works there, it changes what the
/// building collects, makes or charges. Perks of several workers act side by side.
class ProductionPerk : public Object {
public:
    /// The state must outlive the perk, and name a perk that the configuration has.
    explicit ProductionPerk(PerkState& state) : State(state) {}

    PerkState& State;
    const cfg::WorkerPerk& Data() const;

    virtual void OnAssignWorker(ProductionObjectBase& target, FarmWorker& worker) = 0;
    /// Ends the bonus. The base takes the perk off the events that all production buildings have.
    virtual void OnFreeWorker(ProductionObjectBase& target, FarmWorker& worker);
};

namespace ProductionPerkGetter {

/// Creates the perk, of the class for its document's type.
Own<ProductionPerk> GetPerkAction(PerkState& perkState);

}  // namespace ProductionPerkGetter
}  // namespace game
