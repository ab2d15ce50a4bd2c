#pragma once

#include <functional>
#include <map>

#include "game/configuration/Catalogue.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/player/TimerState.h"
#include "game/production/ProductionResult.h"

namespace game {

class ProductionPerk;
enum class SpeedUpTypes;

/// What factories, fields and pastures share: recipes, finished products, a pace that follows the worker's skill, and
/// perks. They show nothing themselves: an operation answers with a result, and the events tell the views.
///
/// Production timers run on the time of day, and stand still while nobody works in the building. `Settle` finishes what
/// has fallen due, whether that was a frame ago or a month ago, so the same time gives the same goods with the game
/// open or closed.
class ProductionObjectBase : public BuildingObjectBase {
public:
    // A worker's perks listen to these three while the worker is employed here. They may change what is collected, and
    // the price of a speed-up.
    mutable Event<std::vector<ProductionPileState>&> CollectModifier;
    mutable Event<int&> SpeedupPriceModifier;
    mutable Event<> AfterSpeedupModifier;

    /// Raised after anything has changed that a view shows, other than the time that is left.
    Event<> OnChanged;

    ProductionObjectBase();
    ~ProductionObjectBase() override;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;

    /// The building's own recipes, locked or not, followed by those that its worker brings.
    std::vector<const cfg::Recipe*> Recipes() const;
    /// Whether the player has the level and the ingredients for one of the building's own recipes.
    bool HaveAvailableRecipe() const;

    /// The item id of each product that waits to be collected.
    virtual std::vector<std::string> FinishedProducts() const = 0;
    /// How many products can wait to be collected.
    virtual int FinishedProductionMaxCount() const = 0;
    /// How many more products can be made before somebody has to collect.
    virtual int FreeFinishedProductionSlots() const = 0;
    /// Collects what waits until the storage is full. It is a refusal only if nothing was collected.
    virtual Collected TryCollectAll() = 0;
    /// For each item in production, the seconds until each of its units is ready. Empty while nobody works here.
    virtual std::map<std::string, std::vector<float>> GetProductionTimes() const = 0;

    /// Finishes what has fallen due by `now`, and answers when the next thing falls due. Both are milliseconds since
    /// 1970.
    int64_t Settle(int64_t now);
    /// Called once the saved workers are back at their places. Production stops where the worker hasn't come back.
    void ApplySaveStateProduction() override;
    /// Leaves everything in production `seconds` to go.
    void SetTimeLeft(float seconds);

    using BuildingObjectBase::GetWorker;
    /// The worker who runs the production. Null while nobody does.
    FarmWorker* GetWorker() const { return GetWorkers().empty() ? nullptr : GetWorkers().front().Get(); }
    void RegisterWorker(FarmWorker& worker, int slotId) override;
    void SetWorkerFree(FarmWorker& worker, bool fromReplace) override;
    void HandleWorkerLeveled(FarmWorker& worker) override;

    /// What production times are multiplied by when this worker works here. Null asks it of an empty workplace.
    float GetWorkerTimeMod(const FarmWorker* worker) const;
    float WorkerTimeMod() const { return _workerTimeMod; }
    /// Whether the present worker has a skill that helps in this building.
    bool WorkerHasPerk() const { return _workerHasPerk; }
    /// The skill that helps in this building. Null where none does.
    const cfg::WorkerSkill* CachedNeedSkill() const { return _needSkill; }

    /// The price of a speed-up once the worker's perks have changed it.
    int ProcessSpeedupPrice(int price) const;

    /// The price of one more cell or animal, which is higher in later copies of a building. Null where none is for
    /// sale.
    const cfg::ItemPile* GetSlotBuyPrice(size_t slotIndex) const;

protected:
    /// The timers of all that is in production here.
    virtual std::vector<TimerState*> Timers() const = 0;
    /// The moment at which `FinishDue` will have something to do, or `TimerState::Never`. Asked only while somebody
    /// works here.
    virtual int64_t NextDue() const = 0;
    /// Finishes all whose time was up by `now`. Called only while somebody works here.
    virtual void FinishDue(int64_t now) = 0;
    /// Answers the coming or going of a worker.
    virtual void HandleStaffChanged() = 0;
    /// Answers every change, before the views hear of it.
    virtual void HandleChanged() {}

    // Every operation begins with `SettleNow`, so that it finds what is true by now, and ends with `Changed`.
    void SettleNow();
    void Changed();

    /// Whether the recipe is made here, and the player has the level and the ingredients for it.
    ProductionResult CanMake(const cfg::Recipe& recipe) const;
    /// Starts a timer at the moment `start`, which may have passed. It runs at the worker's pace, and stands without
    /// one.
    void StartTimer(TimerState& timer, int64_t start, float seconds) const;
    /// Puts products into the storage, with their experience and what perks and the worker's luck add. All products go
    /// this way.
    Collected PutIntoInventory(const cfg::Item& product, int count) const;
    /// Collects from one place after the other with `collect`, as `TryCollectAll` does.
    static Collected CollectEach(const auto& places, auto collect) {
        Collected all{ProductionResult::NothingReady};
        for (const auto& place : places) {
            const Collected one = collect(place);
            if (one.Result == ProductionResult::NothingReady)
                continue;
            if (!one)
                return all ? all : one;
            all.Result = ProductionResult::Done;
            all.Piles.insert(all.Piles.end(), one.Piles.begin(), one.Piles.end());
        }
        return all;
    }
    /// Pays for skipping `seconds` at the price that the worker's perks leave. False if the player can't.
    bool TryPaySpeedup(float seconds, std::string_view id, SpeedUpTypes type) const;
    /// Takes a price that is asked for cells, animals and upgrades. Null stands for a thing that is not for sale. `id`
    /// names the purchase for analytics.
    static ProductionResult TryPay(const cfg::ItemPile* price, CurrencySource source, std::string_view id);

private:
    /// Lets the worker's perks act in this building, if the worker has unlocked them. They end when the worker leaves.
    void AssignPerks(FarmWorker& worker);
    void RemovePerks(FarmWorker& worker);
    /// Sets all timers to the pace of whoever works here now, or stops them.
    void ToggleProductionActive();
    void ProcessCollectedItem(std::vector<ProductionPileState>& collected) const;
    void HandleSpeedUp() const;

    int64_t _due = TimerState::Never;
    float _workerTimeMod = 1;
    bool _workerHasPerk = false;
    const cfg::WorkerSkill* _needSkill = nullptr;
    std::map<const FarmWorker*, std::vector<Own<ProductionPerk>>> _activePerks;
};

}  // namespace game
