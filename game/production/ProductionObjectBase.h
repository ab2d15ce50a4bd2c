#pragma once

#include <functional>
#include <map>
#include <set>

#include "game/farm/models/BuildingObjectBase.h"
#include "game/player/ItemPileState.h"

namespace cfg {
struct WorkerSkill;
}

namespace game {

class ProductionPerk;

/// An amount that is being collected from a building.
struct ProductionPileState : ItemPileState {
    /// It is a worker's extra drop, and shines on its flight.
    bool FromUnique = false;
};

/// A product that a worker carries to a factory's table.
struct CollectingProduct {
    std::string DataId;
    int WorkerId = 0;
};

/// What factories, fields and pastures share: finished products, a pace that follows the worker's skill, and perks.
class ProductionObjectBase : public BuildingObjectBase {
public:
    // Perks listen to these while their worker is employed here, and may change what is collected, and the price.
    mutable Event<std::vector<ProductionPileState>&> CollectModifier;
    mutable Event<int&> SpeedupPriceModifier;
    mutable Event<> AfterSpeedupModifier;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;

    /// The item of each product that waits to be collected.
    virtual std::vector<std::string> FinishedProducts() const { return {}; }
    virtual int FinishedProductionMaxCount() const { return 0; }
    /// How many more can be made before the building is blocked.
    virtual int FreeFinishedProductionSlots() const { return 0; }
    /// Products on their way to the table.
    virtual int CollectingInProgress() const { return 0; }
    virtual bool HaveAvailableRecipe() const { return false; }
    /// By item, the seconds that each unit in production still takes.
    virtual std::map<std::string, std::vector<float>> GetProductionTimes() const { return {}; }

    virtual bool TryCollectItem(const cfg::Item& /*item*/) { return true; }
    virtual bool TryCollectItems() { return true; }
    virtual void RemoveProductionItem(ProductionItemState& /*item*/) {}
    /// Catches up on the time in which the game was closed.
    virtual void ApplySaveStateProduction() {}

    using BuildingObjectBase::GetWorker;
    /// The one who runs the production.
    virtual FarmWorker* GetWorker() const { return nullptr; }
    void RegisterWorker(FarmWorker& worker, int slotId) override;
    void SetWorkerFree(FarmWorker& worker, bool fromReplace) override;
    void HandleWorkerLeveled(FarmWorker& worker) override;

    /// What production times are multiplied by when this worker, or nobody, works here.
    float GetWorkerTimeMod(const FarmWorker* worker) const;
    float WorkerTimeMod() const { return _workerTimeMod; }
    /// Whether the worker has a skill for this building.
    bool WorkerHasPerk() const { return _workerHasPerk; }
    /// The skill that helps here, or none.
    const cfg::WorkerSkill* CachedNeedSkill() const { return _needSkill; }

    /// A perk acts once for each building.
    bool PerkInAction(const ProductionPerk* perk) const { return _activePerks.contains(perk); }
    void AddActivePerk(const ProductionPerk* perk) { _activePerks.insert(perk); }
    void RemoveActivePerk(const ProductionPerk* perk) { _activePerks.erase(perk); }

    /// Adds what perks and the worker's extra drops bring to the amounts that are about to enter the storage.
    void ProcessCollectedItem(std::vector<ProductionPileState>& collected) const;
    int ProcessSpeedupPrice(int price) const;
    void HandleSpeedUp() const;

    /// Of one more cell or animal: later copies of a building have their own prices. None where none are for sale.
    const cfg::ItemPile* GetSlotBuyPrice(size_t slotIndex) const;

protected:
    virtual void ToggleProductionActive(const FarmWorker* worker);
    virtual void RecalculateProductionTime(float /*mod*/) {}
    virtual void ToggleProductionActivated(bool /*hasWorker*/) {}

private:
    float _workerTimeMod = 1;
    bool _workerHasPerk = false;
    const cfg::WorkerSkill* _needSkill = nullptr;
    std::set<const ProductionPerk*> _activePerks;
};

}  // namespace game
