#pragma once

#include "engine/core/Math.h"
#include "game/farm/models/EvolvableSceneObject.h"

namespace game {

struct FarmHouseState;

/// Workers live here, and ask the heroes for help from time to time.
class FarmHouse : public EvolvableSceneObject {
public:
    /// The start object in which a new game's first worker lives.
    static constexpr int FirstHouseId = 5017;

    /// The next upgrade costs nothing, and the house needs no worker for it. The lesson on upgrades sets it.
    bool IsUpgradeGift = false;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;
    void HandIdOver(int newId) override;
    FarmHouseState& HouseState() const;

    bool HasWorker() const;
    /// Local to the house.
    Vec3 WorkerSpawnPoint() const;

    bool Upgrading() const;
    bool CanStartUpgrade() const override;
    /// The caller has taken the price for starting.
    void StartUpgrade();
    void CheckTaskGeneration();
};

}  // namespace game
