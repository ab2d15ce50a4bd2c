#pragma once

#include <optional>
#include <vector>

#include "game/configuration/Catalogue.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/player/TimerState.h"
#include "game/production/models/ItemProductionInfo.h"

namespace game {

class TimeCounterContext;
struct ProductionState;

/// Keeps the books of all that factories, fields and pastures make, wakes them when something falls due, and knows
/// where each item comes from. Their rules are in `models/`.
class ProductionManager : public BaseManager<ProductionManager> {
public:
    /// The recipe id under which the products of animals are listed, since no recipe makes them.
    static constexpr std::string_view PastureRecipe = "PASTURE-recipe";

    // Switches for lessons

    /// What a factory finishes goes straight into the storage, past the factory's table.
    bool IsProductionTimersLocked = false;
    /// An animal that is fed produces after one second. No lesson uses this yet.
    bool AnimalFastProduce = false;

    void Initialize(PlayerState& state) override;

    // The production buildings, in the order in which they came to the farm

    void RegisterBuilding(ProductionObjectBase& building);
    std::vector<FarmFactory*> ProductionDevices() const;
    std::vector<FarmField*> FarmFields() const;
    std::vector<FarmPasture*> FarmPastures() const;
    /// The factory after this one, and after the last the first. Null on a farm without factories.
    FarmFactory* GetNextDevice(const FarmFactory* factory) const;
    FarmFactory* GetPrevDevice(const FarmFactory* factory) const;
    int GetPastureUpgrades() const;

    /// Finishes all production that has fallen due by `now`, in milliseconds since 1970. The manager does so each
    /// frame.
    void Settle(int64_t now);
    /// Notes that a building will have something to finish at the moment `due`, in milliseconds since 1970.
    void WakeAt(int64_t due) { _nextDue = std::min(_nextDue, due); }
    /// Has the idle workers counted in the next frame, once for all factories that begin or cease to work in this one.
    void RecountIdleWorkers() { _hasWorkChanged = true; }

    /// An id that no production task on this farm has had.
    std::string GetUniqueId();
    /// The gems for the next place in the queue of a factory that owns `currentSlots`. A purchase asks with
    /// `forBuying`, and uses up the place that `AllowFreeSlot` has granted.
    int GetQueueSlotCost(int currentSlots, bool forBuying = false);
    /// Grants one place in a factory's queue for nothing: the next one bought. The grant is not saved.
    void AllowFreeSlot(bool isAllowed = true) { _freeSlot = isAllowed; }

    // Where items come from, the recipes of the farm's workers included.

    /// Shows the player the way to where the item is made.
    static void Find(std::string_view itemId);
    /// The first recipe that makes the item. Null for an item that no recipe makes.
    static const cfg::Recipe* FindRecipeFor(std::string_view itemId);
    /// The building's own recipes, without those that workers bring along.
    static std::vector<const cfg::Recipe*> RecipesOf(const cfg::SceneObject& building);
    static SourceType GetBuildingType(const cfg::SceneObject* building);
    static const cfg::SceneObject* GetBuildingByProduct(std::string_view itemId);
    SourceType GetItemSource(std::string_view itemId) const;
    /// How many things in the storage were made by these kinds of building.
    int CountItemFromSources(std::initializer_list<SourceType> groups) const;
    /// The ids of all buildings that make the item. Null for an item that none makes.
    const IdSet* GetItemSourceId(std::string_view itemId) const;
    /// Everything that the buildings which make this item can make, the item itself included.
    std::vector<std::string> ProductionOnSameBuildingAsItem(std::string_view itemId) const;

    /// The seconds to make what the storage lacks of `count` units, and of their ingredients. A `context` keeps several
    /// such estimates from counting on the same stock.
    float GetProductionTimeRecursive(const std::string& itemId, TimeCounterContext* context, int count) const;

    // Only tests call this at present.

    /// The seconds that one unit of the item takes once its ingredients are there.
    float GetProductionTime(std::string_view itemId) const;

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
