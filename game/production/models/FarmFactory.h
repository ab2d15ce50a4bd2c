#pragma once

#include "engine/core/Callback.h"
#include "game/player/state/ProductionStates.h"
#include "game/production/ProductionObjectBase.h"

namespace game {

/// Makes the recipes of its queue one after the other, while it has a worker and room on its table. Ingredients are
/// paid when a recipe is queued; products wait on the table until they are collected.
class FarmFactory : public ProductionObjectBase {
public:
    /// A perk's way to put a product on the table, in place of `DefaultProductionAdd`.
    Callback<const std::string&> AddToStorageModifier;

    /// By how many places a perk has changed the queue.
    Event<int> OnSlotNumberChanged;
    /// The table has changed: true if a product has left it.
    Event<bool> OnProductionRefresh;
    /// The worker has finished this product.
    Event<FarmWorker*, const cfg::Item*> OnResourcesReadyForCollect;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;

    FarmFactoryState& BuildingState() const;
    const FarmDeviceSlotState& Slot() const { return BuildingState().Slot; }

    // The queue

    /// Whether `TryQueue` would do it.
    ProductionResult CanQueue(const cfg::Recipe& recipe) const;
    /// Takes the ingredients. `bought` are those that the player has just bought for it, for the hub's listeners.
    ProductionResult TryQueue(const cfg::Recipe& recipe, const std::vector<ItemPileState>& bought = {});
    /// In gems.
    int NextSlotCost() const;
    ProductionResult TryBuySlot();
    /// Lends places, or takes them back. What is queued in them stays.
    void ChangeTempSlotNumber(int delta);

    // The running task

    ProductionItemState* Task() const { return Slot().CurrentTask(); }
    /// What the task makes; none without one.
    const cfg::Item* Product() const;
    float TimeLeft() const;
    /// From 0 to 1.
    float Progress() const;
    /// The task's time is up, and the table has no room for its product.
    bool IsBlocked() const;
    /// It has a task and a worker, and is not blocked.
    bool IsProducing() const { return HasWorker() && Task() && !IsBlocked(); }
    /// -1 while all speed-ups are free.
    int SpeedupPrice() const;
    /// Pays, and the product goes straight into the storage, however full that is.
    Collected TrySpeedup();
    /// Gives the task's ingredients back.
    void CancelTask();

    // The table

    /// In the order of their coming. With a perk, a place may hold several.
    const std::vector<FinishedProductWrapper>& Table() const { return BuildingState().ProductWrappers; }
    Collected TryCollect(int index);
    /// From the first place that holds the item.
    Collected TryCollect(const cfg::Item& item);
    /// Kind by kind, until the storage is full. Refused only if nothing was collected.
    Collected TryCollectAll();
    void DefaultProductionAdd(const std::string& id);

    std::vector<std::string> FinishedProducts() const override { return BuildingState().FinishedProducts; }
    int FinishedProductionMaxCount() const override;
    int FreeFinishedProductionSlots() const override;
    std::map<std::string, std::vector<float>> GetProductionTimes() const override;
    int MaxWorkersCount() const override { return 1; }
    bool HasWork() const override { return Task() != nullptr; }

    /// Sends the worker to the door, to work or to rest there. The factory does it by itself when that changes.
    void DirectWorker() const;
    /// For the running task, if there is one.
    void SendForIngredients() const;

protected:
    std::vector<TimerState*> Timers() const override;
    int64_t NextDue() const override;
    void FinishDue(int64_t now) override;
    void HandleStaffChanged() override;
    void HandleChanged() override;

private:
    void RepairTable();
    void StartNextTask(int64_t start);
    /// Takes the task out of the slot, and starts the next one.
    Own<ProductionItemState> EndTask(int64_t end);
    void TellCompleted(ProductionItemState& task, bool intoStorage);

    bool _wasBlocked = false;
    bool _wasProducing = false;
};

}  // namespace game
