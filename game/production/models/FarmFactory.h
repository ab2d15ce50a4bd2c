#pragma once

#include "engine/core/Callback.h"
#include "game/player/state/ProductionStates.h"
#include "game/production/ProductionObjectBase.h"

namespace game {

/// Makes the recipes of its queue one after the other, while it has a worker and room on its table. Ingredients are
/// paid when a recipe is queued; products wait on the table until they are collected.
class FarmFactory : public ProductionObjectBase {
public:
    /// While set, it puts finished products on the table in place of `DefaultProductionAdd`: some workers stack them.
    Callback<const std::string&> AddToStorageModifier;

    /// Tells by how many places the worker's perk has changed the queue.
    Event<int> OnSlotNumberChanged;
    /// Raised when the table has changed: with true if a product has left it, with false if one has come.
    Event<bool> OnProductionRefresh;
    /// Tells which worker has finished which product.
    Event<FarmWorker*, const cfg::Item*> OnResourcesReadyForCollect;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;

    FarmFactoryState& BuildingState() const;
    const FarmDeviceSlotState& Slot() const { return BuildingState().Slot; }

    // The queue

    /// What `TryQueue` would answer now.
    ProductionResult CanQueue(const cfg::Recipe& recipe) const;
    /// Takes the ingredients and puts the recipe into the queue. `bought` lists those that the player has just bought
    /// for it, so that the hub can tell.
    ProductionResult TryQueue(const cfg::Recipe& recipe, const std::vector<ItemPileState>& bought = {});
    /// The price of one more place in the queue, in gems.
    int NextSlotCost() const;
    ProductionResult TryBuySlot();
    /// Lends the queue `delta` places, or takes them back. Recipes that wait in them stay.
    void ChangeTempSlotNumber(int delta);

    // The running task

    ProductionItemState* Task() const { return Slot().CurrentTask(); }
    /// The item that the running task makes. Null without a task.
    const cfg::Item* Product() const;
    /// The seconds until the running task is done; 0 without a task.
    float TimeLeft() const;
    /// How far the running task is, from 0 to 1.
    float Progress() const;
    /// Whether the running task is done, but finds no room on the table for its product.
    bool IsBlocked() const;
    /// Whether somebody is making something here at the moment.
    bool IsProducing() const { return HasWorker() && Task() && !IsBlocked(); }
    /// The gems for finishing the running task at once; -1 while all speed-ups are free.
    int SpeedupPrice() const;
    /// Pays to finish the running task. Its product goes straight into the storage, however full that is.
    Collected TrySpeedup();

    // The table

    /// The finished products, in the order in which they came. A place can hold several of an item, if the worker
    /// stacks them.
    const std::vector<FinishedProductWrapper>& Table() const { return BuildingState().ProductWrappers; }
    /// Collects all that the table holds at one place.
    Collected TryCollect(int index);
    /// Collects from the first place that holds the item.
    Collected TryCollect(const cfg::Item& item);
    /// Goes kind by kind.
    Collected TryCollectAll() override;
    /// Puts a product on the next free place of the table.
    void DefaultProductionAdd(const std::string& id);

    std::vector<std::string> FinishedProducts() const override;
    int FinishedProductionMaxCount() const override;
    int FreeFinishedProductionSlots() const override;
    std::map<std::string, std::vector<float>> GetProductionTimes() const override;
    int MaxWorkersCount() const override { return 1; }
    bool HasWork() const override { return Task() != nullptr; }

    /// Sends the worker to the building's door, to work or to rest there. The factory itself does so whenever that
    /// changes.
    void DirectWorker() const;
    /// Sends the worker to fetch the running task's ingredients from the barn.
    void SendForIngredients() const;

    // Only tests call this at present.

    /// Gives up the running task, and returns its ingredients.
    ProductionResult TryCancelTask();

protected:
    std::vector<TimerState*> Timers() const override;
    int64_t NextDue() const override;
    void FinishDue(int64_t now) override;
    void HandleStaffChanged() override;
    void HandleChanged() override;

private:
    void RepairTable();
    void RepairQueue();
    /// Gives back what the player paid for a recipe or a product that the content has lost.
    void RefundLost(const std::string& id) const;
    void StartNextTask(int64_t start);
    /// Takes out the running task, which ended at the moment `end`, and starts the next one.
    Own<ProductionItemState> EndTask(int64_t end);
    void TellCompleted(ProductionItemState& task, bool intoStorage);

    bool _wasBlocked = false;
    bool _wasProducing = false;
};

}  // namespace game
