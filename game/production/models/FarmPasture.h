#pragma once

#include <optional>

#include "game/player/state/ProductionStates.h"
#include "game/production/ProductionObjectBase.h"
#include "game/production/models/AnimalDataContainer.h"

namespace game {

/// Animals that each give one product some time after they were fed. Collecting it feeds them again, at no cost.
/// Animals go by their index; an operation refuses one that the pasture doesn't have.
class FarmPasture : public ProductionObjectBase {
public:
    /// With the animal's index.
    Event<AnimalStatus, int> OnAnimalStatusChanged;
    Event<int> OnAnimalAdded;
    Event<> OnAnimalUpgrade;
    Event<> OnWorkerArrived;
    /// With the new worker, or none.
    Event<FarmWorker*> OnPastureWorkerChanged;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;

    FarmPastureState& PastureState() const;
    const AnimalDataContainer& AnimalData() const { return *_animalData; }
    const std::string& AnimalId() const { return AnimalData().Id; }
    const std::vector<Own<AnimalSaveState>>& Animals() const { return PastureState().Animals; }
    AnimalSaveState& Animal(int animal) const { return *Animals().at(animal); }
    int AnimalCount() const { return static_cast<int>(Animals().size()); }

    // Products

    bool CanCollect(int animal) const;
    /// A drag hears of a full storage once for each animal and twice in all; after that it gets `AlreadyTold`.
    Collected CollectFromAnimal(int animal, bool byDrag = false);
    /// When a drag ends.
    void ResetCollectionFailStreak();
    /// Pays, and a fed animal's product goes straight into the storage, however full that is.
    Collected TrySpeedUp(int animal);
    /// The fed animal that will be ready first; -1 for none.
    int NextToSpeedUp() const;
    /// Its product is there now, whatever its timer says.
    void MakeReady(int animal);

    // More animals

    int MaxAnimals() const;
    bool CanBuyAnimal() const { return AnimalCount() < MaxAnimals(); }
    /// None where no animal is for sale.
    const cfg::ItemPile* GetAnimalBuyPrice() const;
    /// It brings its first product along.
    ProductionResult TryBuyAnimal();

    // Upgrades are sold once the pasture is full. They go to the animals in turn: each gets a level before any gets
    // the next.

    int UpgradesCount() const { return PastureState().UpgradesCount; }
    int UpgradedAnimalsCount() const { return std::min(UpgradesCount(), AnimalCount()); }
    /// The level that the next upgrade gives; none where upgrades are not on offer, or all are bought.
    const cfg::AnimalUpgradeLevel* GetCurrentUpgrade() const;
    bool CanUpgrade() const { return GetCurrentUpgrade() != nullptr; }
    const cfg::ItemPile* GetCurrentUpgradePrice() const;
    ProductionResult TryUpgradeAnimal();
    /// None and -1 before the first upgrade.
    const cfg::AnimalUpgradeLevel* GetLastUpgrade() const;
    int GetLastUpgradedAnimal() const;
    /// The index of the level that the animal has reached; -1 for none.
    int GetAnimalUpgrade(int animal) const;
    /// What the animal's time is multiplied by, at its level or at one so many further.
    float GetUpgradeEfficiency(int animal, int levelAdjust = 0) const;
    /// That of the highest of its levels that has one; else none, and an empty name.
    const cfg::AnimalSkinChange* GetSkinByAnimal(int animal) const;
    std::string GetSkinNameByAnimal(int animal) const;

    std::vector<std::string> FinishedProducts() const override;
    int FinishedProductionMaxCount() const override { return AnimalCount(); }
    int FreeFinishedProductionSlots() const override;
    std::map<std::string, std::vector<float>> GetProductionTimes() const override;
    int MaxWorkersCount() const override { return 1; }
    bool HasWork() const override { return FreeFinishedProductionSlots() > 0; }
    void OnWorkerArrive(FarmWorker& /*worker*/) override { OnWorkerArrived.Raise(); }

protected:
    std::vector<TimerState*> Timers() const override;
    int64_t NextDue() const override;
    void FinishDue(int64_t now) override;
    void HandleStaffChanged() override { OnPastureWorkerChanged.Raise(GetWorker()); }

private:
    bool Is(int animal, AnimalStatus status) const;
    /// None for an index that the upgrades don't have.
    const cfg::AnimalUpgradeLevel* FindLevel(int index) const;
    void FeedAnimal(int animal);
    Collected Collect(int animal);
    ProductionResult RefuseForFullStorage(int animal, bool byDrag);

    std::optional<AnimalDataContainer> _animalData;
    const cfg::AnimalUpgrades* _upgrades = nullptr;
    int _failStreak = 0;
    int _lastRefusedAnimal = -1;
};

}  // namespace game
