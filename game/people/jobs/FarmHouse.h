#pragma once

#include "engine/core/Math.h"
#include "game/farm/models/EvolvableSceneObject.h"

namespace game {

struct FarmHouseState;

/// A house. Workers live in it, and ask the heroes for help from time to time.
class FarmHouse : public EvolvableSceneObject {
public:
    /// The id of the start object in which a new game's first worker lives.
    static constexpr int FirstHouseId = 5017;

    /// Set by the lesson on upgrades: the house is extended for free, also while nobody lives there.
    bool IsUpgradeGift = false;

    void HandIdOver(int newId) override;
    FarmHouseState& HouseState() const;

    bool HasWorker() const;
    /// The place before the door at which its people appear, in the house's own space.
    Vec3 WorkerSpawnPoint() const;

    bool Upgrading() const;
    bool CanStartUpgrade() const override;
    /// Begins the upgrade, whose price has been taken by then.
    void StartUpgrade();
    /// Gives its people something to ask of a hero, once they have waited for long enough.
    void CheckTaskGeneration();
};

}  // namespace game
