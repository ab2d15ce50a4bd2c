#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"
#include "game/economy/InventoryItemsEvent.h"
#include "game/player/ItemPileState.h"

namespace cfg {
struct InventoryUpgrade;
struct Recipe;
}  // namespace cfg

namespace game {

struct InventoryState;
struct Purchase;
enum class PurchaseResult;

/// The one place where the player's holdings change. Goods, coins, experience and the storage's size are all items
/// with a count, which is never negative.
class InventoryManager : public BaseManager<InventoryManager> {
public:
    using Price = std::vector<cfg::ItemPile>;
    using Piles = std::vector<ItemPileState>;

    void Initialize(PlayerState& state) override;

    // The items that play a role

    static const cfg::Item& InventorySpace();
    static const cfg::Item& SoftCurrency();
    static const cfg::Item& HardCurrency();
    static const cfg::Item& Experience();
    static const cfg::Item& CityRating();
    static const cfg::Item& FairTicket();
    static const cfg::Item& FairToken0();
    static const cfg::Item& FairToken1();
    static const cfg::Item& FairToken2();
    static const cfg::Item& NarrativeProgress();
    static const cfg::Item& LeaderboardScore();
    static const cfg::Item& LeaderboardCurrency();
    static bool IsFairToken(const cfg::Item& item);

    // What the player has

    int Count(std::string_view itemId) const;
    int Count(const cfg::Item& item) const;
    std::vector<std::string> GetItems() const;
    /// The items that the player has. What the configuration no longer knows is left out.
    std::vector<const cfg::Item*> GetFilteredItems(bool includeHidden) const;

    int TotalSpace() const { return Count(InventorySpace()); }
    /// The room that the goods take; hidden items take none. It may exceed the total, because rewards are never
    /// refused.
    int UsedSpace() const;
    int FreeSpace() const;
    /// Goods are taken in however full the storage is. Lessons that ask for goods set it with `Override`.
    bool IsNeverFull = false;

    // Prices. Piles of the same item count together.

    bool CanTake(const cfg::ItemPile& pile) const;
    bool CanTake(const Price& price) const { return GetMissingResources(price).empty(); }
    bool CanTake(const Piles& price) const { return GetMissingResources(price).empty(); }
    bool IsEnough(const Price& price) const { return CanTake(price); }
    bool IsRecipeItemsEnough(const cfg::Recipe& recipe) const;
    /// What the player lacks of each item, in the order of the price.
    Piles GetMissingResources(const Piles& cost) const;
    Piles GetMissingResources(const Price& cost) const { return GetMissingResources(ItemPileState::Create(cost)); }

    // Changes

    /// Changes a count, and tells everybody. It refuses an unknown item, and a change to less than 0. A stack item
    /// stands for one of its pile, and can only be gained.
    bool Delta(std::string_view itemId, int amount, bool updateView = true, bool outerChange = false);
    /// Adds items, also to a storage that is full.
    void Put(std::string_view itemId, int amount, bool updateView = true, bool newItem = false);
    void Put(const cfg::Item& item, int amount, bool updateView = true, bool newItem = false);
    void Put(const cfg::ItemPile& pile, bool updateView = true, bool newItem = false);
    bool Take(std::string_view itemId, int amount, bool removedItem = false);
    bool Take(const cfg::Item& item, int amount, bool removedItem = false);
    bool Take(const cfg::ItemPile& pile, bool removedItem = false);
    bool Take(const ItemPileState& pile, bool removedItem = false);
    /// Takes the whole price, or nothing if any of it is missing.
    bool Take(const Piles& price);
    bool Take(const Price& price) { return Take(ItemPileState::Create(price)); }
    /// Takes the price, puts goods into the storage, and reports the spending to analytics. An animal, a truck or a
    /// look is no goods: the caller hands it over.
    PurchaseResult TryBuy(const Purchase& purchase);
    /// Adds items to the state of a new game, before there is anybody to tell.
    static void AddToState(InventoryState& state, const cfg::ItemPile& pile);

    /// Calls back with each new count of one item, before the hub tells of the change.
    Subscription RegisterCallback(const Object* owner, std::string_view itemId, std::function<void(int)> callback);

    // The storage's upgrades

    int Level() const;
    /// The upgrade that the player can buy next, with its price.
    const cfg::InventoryUpgrade& GetUpgradeData() const;
    bool HasNextUpgrade() const;
    const Price& GetUpgradePrice() const;
    bool CanUpgradeInventory() const { return HasNextUpgrade() && CanTake(GetUpgradePrice()); }
    bool TryUpgradeInventory();

    // Things for workers that the player hasn't looked at yet

    int NewWorkerItems(std::string_view id) const;
    int GetTotalNewWorkerItems() const;

    // Nothing calls these at present.

    void MarkWorkerItemAsNew(const std::string& id, int count);
    void UncheckNewWorkerItem(const std::string& id);

private:
    InventoryItemsEvent Store(const cfg::Item& item, int count, bool updateView, bool outerChange);
    void Tell(const InventoryItemsEvent& change);

    InventoryState* _state = nullptr;
    std::map<std::string, Event<int>, std::less<>> _callbacks;
};

}  // namespace game
