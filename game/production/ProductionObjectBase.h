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
/// perks. They show nothing themselves: an operation answers, and the events tell the views.
///
/// Their timers run on the time of day, and stand still while nobody works here. `Settle` finishes what has fallen due,
/// whether that was a frame ago or a month ago, so the same time gives the same goods with the game open or closed.
class ProductionObjectBase : public BuildingObjectBase {
public:
    // Perks listen to these while their worker is employed here, and may change what is collected, and the price.
    mutable Event<std::vector<ProductionPileState>&> CollectModifier;
    mutable Event<int&> SpeedupPriceModifier;
    mutable Event<> AfterSpeedupModifier;

    /// After anything that a view shows has changed, other than the time that is left.
    Event<> OnChanged;

    ProductionObjectBase();
    ~ProductionObjectBase() override;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;

    /// Its own, locked or not, and then those that its worker brings.
    std::vector<const cfg::Recipe*> Recipes() const;
    /// Whether the player has level and ingredients for one of its own.
    bool HaveAvailableRecipe() const;

    /// The item of each product that waits to be collected.
    virtual std::vector<std::string> FinishedProducts() const = 0;
    virtual int FinishedProductionMaxCount() const = 0;
    /// How many more can be made before the building is blocked.
    virtual int FreeFinishedProductionSlots() const = 0;
    /// By item, the seconds until each unit in production is ready. Nothing without a worker.
    virtual std::map<std::string, std::vector<float>> GetProductionTimes() const = 0;

    /// Finishes what has fallen due by then, in milliseconds since 1970, and gives the time of what is due next.
    int64_t Settle(int64_t now);
    /// Once the saved workers are back at their places: stops the work of one who is not.
    void ApplySaveStateProduction() override;
    /// Moves all its timers so that each has so many seconds left.
    void SetTimeLeft(float seconds);

    using BuildingObjectBase::GetWorker;
    /// The one who runs the production.
    FarmWorker* GetWorker() const { return GetWorkers().empty() ? nullptr : GetWorkers().front().Get(); }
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

    int ProcessSpeedupPrice(int price) const;

    /// Of one more cell or animal: later copies of a building have their own prices. None where none are for sale.
    const cfg::ItemPile* GetSlotBuyPrice(size_t slotIndex) const;

protected:
    /// Of all that is in production.
    virtual std::vector<TimerState*> Timers() const = 0;
    /// When `FinishDue` will have something to do, or `TimerState::Never`. Both are asked only with a worker.
    virtual int64_t NextDue() const = 0;
    virtual void FinishDue(int64_t now) = 0;
    /// A worker has come or gone.
    virtual void HandleStaffChanged() = 0;
    virtual void HandleChanged() {}

    /// Every operation begins with the first and ends with the second.
    void SettleNow();
    void Changed();

    ProductionResult CanMake(const cfg::Recipe& recipe) const;
    /// Lets the timer run from `start`, at the worker's pace.
    void StartTimer(TimerState& timer, int64_t start, float seconds) const;
    /// The one way into the storage: the products, their experience, and what perks and the worker's luck add.
    Collected PutIntoInventory(const cfg::Item& product, int count) const;
    bool TryPaySpeedup(float seconds, std::string_view id, SpeedUpTypes type) const;
    /// No price means that there is nothing to buy. `id` names the purchase for analytics.
    static ProductionResult TryPay(const cfg::ItemPile* price, CurrencySource source, std::string_view id);

private:
    /// Has the worker's perks act here, if he has unlocked them. They go on until he leaves.
    void AssignPerks(FarmWorker& worker);
    void RemovePerks(FarmWorker& worker);
    /// Brings the timers in line with who works here now.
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
