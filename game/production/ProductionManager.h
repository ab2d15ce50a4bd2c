#pragma once

#include <optional>
#include <vector>

#include "game/configuration/Catalogue.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/player/TimerState.h"
#include "game/production/models/ItemProductionInfo.h"

namespace game {

struct ProductionState;

/// Keeps the books of all that factories, fields and pastures make, wakes them when something falls due, and knows
/// where each item comes from. Their rules are in `models/`.
class ProductionManager : public BaseManager<ProductionManager> {
public:
    /// Stands for the recipe of what animals give.
    static constexpr std::string_view PastureRecipe = "PASTURE-recipe";

    // Switches for lessons

    /// What a factory finishes goes straight into the storage, past the factory's table.
    bool IsProductionTimersLocked = false;
    /// An animal that is fed produces after one second. No lesson uses this yet.
    bool AnimalFastProduce = false;

    void Initialize(PlayerState& state) override;

    // The buildings, in the order of their coming

    void RegisterBuilding(ProductionObjectBase& building);
    std::vector<FarmFactory*> ProductionDevices() const;
    std::vector<FarmField*> FarmFields() const;
    std::vector<FarmPasture*> FarmPastures() const;
    /// Round and round; none on a farm without factories.
    FarmFactory* GetNextDevice(const FarmFactory* factory) const;
    FarmFactory* GetPrevDevice(const FarmFactory* factory) const;
    int GetPastureUpgrades() const;

    /// Finishes all that has fallen due by then, in milliseconds since 1970. Every frame does it.
    void Settle(int64_t now);
    /// A building will have something to finish then.
    void WakeAt(int64_t due) { _nextDue = std::min(_nextDue, due); }
    /// In the next frame, once for all factories that have begun or ceased to work.
    void RecountIdleWorkers() { _hasWorkChanged = true; }

    /// For a new task.
    std::string GetUniqueId();
    /// In gems, for a factory that owns so many places. Buying uses up a free place.
    int GetQueueSlotCost(int currentSlots, bool forBuying = false);
    /// The next place that is bought costs nothing. It is not saved.
    void AllowFreeSlot(bool isAllowed = true) { _freeSlot = isAllowed; }

    // Where items come from. Apart from `GetBuildingByProduct`, these know the recipes that the workers had when the
    // first of them was asked.

    /// Has the way to the item shown.
    static void Find(std::string_view itemId);
    /// The first that makes the item; none for what no recipe makes.
    static const cfg::Recipe* FindRecipeFor(std::string_view itemId);
    /// Without those that workers bring.
    static std::vector<const cfg::Recipe*> RecipesOf(const cfg::SceneObject& building);
    static SourceType GetBuildingType(const cfg::SceneObject* building);
    static const cfg::SceneObject* GetBuildingByProduct(std::string_view itemId);
    SourceType GetItemSource(std::string_view itemId) const;
    /// How many of the things in the storage come from these kinds of building.
    int CountItemFromSources(std::initializer_list<SourceType> groups) const;
    /// The kinds of building that make it; none for an item that is not made.
    const IdSet* GetItemSourceId(std::string_view itemId) const;
    /// All that those buildings make, the item itself included.
    std::vector<std::string> ProductionOnSameBuildingAsItem(std::string_view itemId) const;

    /// Seconds for one unit, without its ingredients.
    float GetProductionTime(std::string_view itemId) const;
    /// Seconds to make what the storage lacks of so many, with what it lacks of their ingredients.
    float GetProductionTimeRecursive(const std::string& itemId, TimeCounterContext* context, int count) const;

private:
    struct Sources {
        IdMap<ItemProductionInfo> ByItem;
        IdMap<std::vector<std::string>> ProductsByBuilding;
    };

    template <class Kind>
    std::vector<Kind*> BuildingsOf() const;
    static Sources CacheProduction();
    const ItemProductionInfo* FindInfo(std::string_view itemId) const;

    ProductionState* _state = nullptr;
    std::vector<Ref<ProductionObjectBase>> _productionBuildings;
    int64_t _nextDue = TimerState::Never;
    bool _hasWorkChanged = false;
    bool _freeSlot = false;
    mutable std::optional<Sources> _sources;
};

}  // namespace game
