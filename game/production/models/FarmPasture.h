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
    /// Tells an animal's new status, and its index.
    Event<AnimalStatus, int> OnAnimalStatusChanged;
    /// Tells the index of an animal that was bought.
    Event<int> OnAnimalAdded;
    Event<> OnAnimalUpgrade;
    Event<> OnWorkerArrived;
    /// Tells who runs the pasture from now on; null for nobody.
    Event<FarmWorker*> OnPastureWorkerChanged;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;

    FarmPastureState& PastureState() const;
    const AnimalDataContainer& AnimalData() const { return *_animalData; }
    const std::string& AnimalId() const { return AnimalData().Id; }
    const std::vector<Own<AnimalSaveState>>& Animals() const { return PastureState().Animals; }
    AnimalSaveState& Animal(int animal) const { return *Animals().at(animal); }
    int AnimalCount() const { return static_cast<int>(Animals().size()); }

    // Products

    /// Whether the animal's product is ready.
    bool CanCollect(int animal) const;
    /// Takes the animal's product and feeds it again. While the player drags the basket, a full storage is told once
    /// for each animal and twice in all; after that the answer is `AlreadyTold`.
    Collected CollectFromAnimal(int animal, bool byDrag = false);
    Collected TryCollectAll() override;
    /// Ends a drag: from now on a full storage is told again.
    void ResetCollectionFailStreak();
    /// Pays to finish a fed animal's product, which goes straight into the storage, however full that is.
    Collected TrySpeedUp(int animal);
    /// The fed animal whose product will be ready first; -1 for none.
    int NextToSpeedUp() const;
    /// Gives the animal its product at once, whatever its timer says.
    void MakeReady(int animal);

    // More animals

    int MaxAnimals() const;
    bool CanBuyAnimal() const { return AnimalCount() < MaxAnimals(); }
    /// The price of the next animal. Null where none is for sale.
    const cfg::ItemPile* GetAnimalBuyPrice() const;
    /// Buys an animal, which brings its first product along.
    ProductionResult TryBuyAnimal();

    // Upgrades are sold once the pasture is full. They go to the animals in turn, so that all have reached a level
    // before any of them gets the next one.

    int UpgradesCount() const { return PastureState().UpgradesCount; }
    int UpgradedAnimalsCount() const { return std::min(UpgradesCount(), AnimalCount()); }
    /// The level that the next upgrade gives. Null where upgrades are not on offer, and when all are bought.
    const cfg::AnimalUpgradeLevel* GetCurrentUpgrade() const;
    bool CanUpgrade() const { return GetCurrentUpgrade() != nullptr; }
    /// The price of the next upgrade. Null where there is none.
    const cfg::ItemPile* GetCurrentUpgradePrice() const;
    ProductionResult TryUpgradeAnimal();
    // What was upgraded last: the level it got, and which animal. Null and -1 before the first upgrade.
    const cfg::AnimalUpgradeLevel* GetLastUpgrade() const;
    int GetLastUpgradedAnimal() const;
    /// The index of the upgrade level that the animal has reached; -1 for none.
    int GetAnimalUpgrade(int animal) const;
    /// What the animal's production time is multiplied by at its upgrade level, or at one `levelAdjust` further.
    float GetUpgradeEfficiency(int animal, int levelAdjust = 0) const;
    /// The skin that the animal's upgrades have earned last. Null, or an empty name, if none has changed its skin.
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
    /// Whether the pasture has the animal, and it has this status.
    bool Is(int animal, AnimalStatus status) const;
    /// The upgrade level at an index. Null for an index that the upgrades don't have.
    const cfg::AnimalUpgradeLevel* FindLevel(int index) const;
    /// The bonus of that kind which the animal's upgrades have brought last. Null if none has.
    template <class Bonus>
    const Bonus* FindBonus(int animal, auto member) const;
    int ProductsAtOnce(int animal) const;
    void FeedAnimal(int animal);
    Collected Collect(int animal);
    ProductionResult RefuseForFullStorage(int animal, bool byDrag);

    std::optional<AnimalDataContainer> _animalData;
    const cfg::AnimalUpgrades* _upgrades = nullptr;
    int _failStreak = 0;
    int _lastRefusedAnimal = -1;
};

}  // namespace game
