/*
 * Keeps the player's item counts in the state that Initialize points to, and tells listeners when
 * they change. Put and the Take of a single pile lead to Delta, which checks the change, writes it
 * with Store and announces it with Tell. The Take of a whole price writes all its piles before it
 * announces the first. TryBuy and TryUpgradeInventory build on these to charge, hand over and
 * report to analytics. Initialize must come before anything that reads or changes a count.
 */
#include "game/economy/InventoryManager.h"

#include <algorithm>
#include <limits>

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Production.h"
#include "game/core/EventAggregator.h"
#include "game/economy/spending/Purchase.h"
#include "game/player/PlayerState.h"

namespace game {
namespace {

// Sums are made in 64 bits and cut off here instead of wrapping: 2147483000 plus 1000 gives
// 2147483647. Only the upper end is bounded.
int Saturated(int64_t count) {
    return static_cast<int>(std::min<int64_t>(count, std::numeric_limits<int>::max()));
}

/// One pile for each item.
std::vector<ItemPileState> Summed(const std::vector<ItemPileState>& piles) {
    // Piles of zero or less are left out, and piles of the same item are joined: Bread 2 and Bread
    // 3 become Bread 5.
    std::vector<ItemPileState> sums;
    for (const ItemPileState& pile : piles) {
        if (pile.Count > 0)
            ItemPileUtils::AddRewardToPileList(sums, pile);
    }
    return sums;
}

/// What the storage and analytics need to know of a kind of thing that is sold.
struct SaleKind {
    ResourceType Type;
    CurrencySource Source;
    // True: TryBuy puts the things into the storage. False: it charges and records the sale, and
    // the delivery is left to the caller.
    bool AreGoods;
};

// The result of the search is dereferenced unchecked, so a new ResourceType needs a row in this
// table before it can be sold.
const SaleKind& KindOf(ResourceType type) {
    using enum ResourceType;
    // clang-format off
    static constexpr SaleKind Kinds[] = {
        {ProductionResources, CurrencySource::BuyProduct,     true},
        {Materials,           CurrencySource::BuyMaterial,    true},
        {AnimalFood,          CurrencySource::BuyAnimalFood,  true},
        {FairToken,           CurrencySource::BuyFairTokens,  true},
        {FairTicket,          CurrencySource::BuyFairTickets, true},
        {Animals,             CurrencySource::BuyAnimal,      false},
        {FieldCells,          CurrencySource::BuyFieldCell,   false},
        {Truck,               CurrencySource::BuyTruck,       false},
        {BuildingSkin,        CurrencySource::SkinBuy,        false},
        {Worker,              CurrencySource::BuyWorker,      false},
        {Undefined,           CurrencySource::Unidentified,   false},
    };
    // clang-format on
    return *std::ranges::find(Kinds, type, &SaleKind::Type);
}

}  // namespace

// The type stays ItemAdded and the change stays 0, so a listener must go by the count and not take
// this for a gain.
InventoryItemsEvent InventoryItemsEvent::Create(std::string_view itemName) {
    return {
        .ItemId = std::string(itemName), .ItemCount = InventoryManager::instance->Count(itemName), .OuterChange = true};
}

void InventoryManager::Initialize(PlayerState& state) {
    // Points into the player's state and does not copy it, so changes land there directly and the
    // state must outlive their use.
    _state = &state.InventoryState;
    // GetUpgradeData looks its record up by this level, so a stored level outside the configured
    // ids is pulled in: with ids 1 to 10, a 12 becomes 10. This takes the upgrades to be in order
    // of their ids.
    if (const auto upgrades = DB::instance->GameData.GetInventoryUpgrades(); !upgrades.empty())
        _state->InventoryLevel = std::clamp(_state->InventoryLevel, upgrades[0].Id, upgrades[upgrades.size() - 1].Id);
}

// The items that play a role

const cfg::Item& InventoryManager::InventorySpace() {
    return *DB::CurrencySettings().InventorySpaceItem;
}

const cfg::Item& InventoryManager::SoftCurrency() {
    return *DB::CurrencySettings().SoftCurrencyItem;
}

const cfg::Item& InventoryManager::HardCurrency() {
    return *DB::CurrencySettings().HardCurrencyItem;
}

const cfg::Item& InventoryManager::Experience() {
    return *DB::CurrencySettings().ExperienceItem;
}

const cfg::Item& InventoryManager::CityRating() {
    return *DB::CurrencySettings().CityRatingItem;
}

const cfg::Item& InventoryManager::FairTicket() {
    return *DB::CurrencySettings().FairTicketItem;
}

const cfg::Item& InventoryManager::FairToken0() {
    return *DB::CurrencySettings().FairToken0Item;
}

const cfg::Item& InventoryManager::FairToken1() {
    return *DB::CurrencySettings().FairToken1Item;
}

const cfg::Item& InventoryManager::FairToken2() {
    return *DB::CurrencySettings().FairToken2Item;
}

const cfg::Item& InventoryManager::NarrativeProgress() {
    return *DB::CurrencySettings().NarrativeCurrency;
}

const cfg::Item& InventoryManager::LeaderboardScore() {
    return *DB::CurrencySettings().LeaderboardScore;
}

const cfg::Item& InventoryManager::LeaderboardCurrency() {
    return *DB::CurrencySettings().LeaderboardCurrency;
}

bool InventoryManager::IsFairToken(const cfg::Item& item) {
    return &item == &FairToken0() || &item == &FairToken1() || &item == &FairToken2();
}

// What the player has

int InventoryManager::Count(std::string_view itemId) const {
    return _state->Count(itemId);
}

int InventoryManager::Count(const cfg::Item& item) const {
    return Count(item.Id);
}

// Gives the ids as stored, including any that the configuration doesn't know and currencies whose
// count is zero.
std::vector<std::string> InventoryManager::GetItems() const {
    std::vector<std::string> ids;
    for (const auto& [id, count] : _state->Inventory)
        ids.push_back(id);
    return ids;
}

std::vector<const cfg::Item*> InventoryManager::GetFilteredItems(bool includeHidden) const {
    std::vector<const cfg::Item*> items;
    for (const auto& [id, count] : _state->Inventory) {
        // A stored id that the configuration doesn't know is passed over.
        if (const cfg::Item* item = DB::instance->GameData.FindItem(id); item && (includeHidden || !item->IsHidden))
            items.push_back(item);
    }
    return items;
}

int InventoryManager::UsedSpace() const {
    // Each unit takes one place, so 3 Bread and 4 Egg use 7. Hidden and unknown items take none.
    int64_t used = 0;
    for (const auto& [id, count] : _state->Inventory) {
        if (const cfg::Item* item = DB::instance->GameData.FindItem(id); item && !item->IsHidden)
            used += count;
    }
    return Saturated(used);
}

int InventoryManager::FreeSpace() const {
    // The storage can hold more than its size, as Put doesn't refuse for lack of room; 105 things
    // in 100 places give 0 and not -5.
    return IsNeverFull ? std::numeric_limits<int>::max() : std::max(TotalSpace() - UsedSpace(), 0);
}

// Prices

bool InventoryManager::CanTake(const cfg::ItemPile& pile) const {
    return Count(pile.Item.Id) >= pile.Count;
}

bool InventoryManager::IsRecipeItemsEnough(const cfg::Recipe& recipe) const {
    return CanTake(recipe.Content);
}

InventoryManager::Piles InventoryManager::GetMissingResources(const Piles& cost) const {
    // Joining the piles first is what makes repeated items count: Bread 2 and Bread 3 with 4 held
    // lack 1, while each pile alone would seem covered.
    Piles missing = Summed(cost);
    // An item the configuration doesn't know counts as not held, so its full amount is missing.
    for (ItemPileState& pile : missing)
        pile.Count -= pile.Item() ? Count(pile.ItemName) : 0;
    std::erase_if(missing, [](const ItemPileState& pile) { return pile.Count <= 0; });
    return missing;
}

// Changes

bool InventoryManager::Delta(std::string_view itemId, int amount, bool updateView, bool outerChange) {
    const cfg::Item* item = DB::instance->GameData.FindItem(itemId);
    if (!item)
        return false;
    // A stack item isn't stored itself but turned into its contents: 3 of a stack of 10 coins add
    // 30 coins. A stack without contents, or a negative amount of one, is refused.
    if (const cfg::ItemPile* stack = item->StackPile; item->Type == cfg::ItemType::Stack)
        return stack && amount >= 0 &&
               Delta(stack->Item.Id, Saturated(int64_t{stack->Count} * amount), updateView, outerChange);

    // The wider type keeps the sum from overflowing before it is checked. A change that would go
    // below zero is refused whole: 3 held and -5 asked leaves 3.
    const int64_t count = int64_t{Count(itemId)} + amount;
    if (count < 0)
        return false;
    // The count is written before anyone is told, so a listener that asks for it gets the new one.
    Tell(Store(*item, Saturated(count), updateView, outerChange));
    return true;
}

InventoryItemsEvent InventoryManager::Store(const cfg::Item& item, int count, bool updateView, bool outerChange) {
    // Must be worked out before the count is overwritten. It is the real change, which is smaller
    // than the one asked for if the count was cut off at its maximum.
    const int change = count - Count(item);
    // An item that runs out loses its entry, while a currency keeps one with zero.
    if (count == 0 && item.Type != cfg::ItemType::Currency)
        _state->Inventory.erase(item.Id);
    else
        _state->Inventory[item.Id] = count;
    using enum InventoryItemsEvent::EventType;
    // A change of zero goes out as ItemAdded.
    return {change < 0 ? ItemRemoved : ItemAdded, item.Id, count, change, updateView, outerChange};
}

void InventoryManager::Tell(const InventoryItemsEvent& change) {
    // Those who watch this one item hear first, and get just the new count; the event with all
    // details follows for everybody else.
    if (const auto observed = _callbacks.find(change.ItemId); observed != _callbacks.end())
        observed->second.Raise(change.ItemCount);
    EventAggregator::instance->HandleInventoryItemsChanged(change);
}

void InventoryManager::Put(std::string_view itemId, int amount, bool updateView, bool newItem) {
    // The news of a full storage goes out only when the last room is used up: with 2 places free,
    // putting 2 raises it, and putting more after that doesn't. The room is measured before the
    // change for this reason, and doesn't limit what is put.
    const bool hadRoom = FreeSpace() > 0;
    if (Delta(itemId, amount, updateView, newItem) && hadRoom && FreeSpace() < 1)
        EventAggregator::instance->HandleInventoryFull();
}

void InventoryManager::Put(const cfg::Item& item, int amount, bool updateView, bool newItem) {
    Put(item.Id, amount, updateView, newItem);
}

void InventoryManager::Put(const cfg::ItemPile& pile, bool updateView, bool newItem) {
    Put(pile.Item.Id, pile.Count, updateView, newItem);
}

bool InventoryManager::Take(std::string_view itemId, int amount, bool removedItem) {
    // Taking nothing of a stack item must not count as a gain of it.
    const cfg::Item* item = DB::instance->GameData.FindItem(itemId);
    // A negative amount is refused, or it would turn into a gain. An unknown item and a count too
    // small give false as well, with nothing taken.
    return item && item->Type != cfg::ItemType::Stack && amount >= 0 && Delta(itemId, -amount, true, removedItem);
}

bool InventoryManager::Take(const cfg::Item& item, int amount, bool removedItem) {
    return Take(item.Id, amount, removedItem);
}

bool InventoryManager::Take(const cfg::ItemPile& pile, bool removedItem) {
    return Take(pile.Item.Id, pile.Count, removedItem);
}

bool InventoryManager::Take(const ItemPileState& pile, bool removedItem) {
    return Take(pile.ItemName, pile.Count, removedItem);
}

bool InventoryManager::Take(const Piles& price) {
    // The whole price is checked before the first pile is touched, so a price is paid in full or
    // not at all.
    if (!CanTake(price))
        return false;

    // All is taken before anybody hears of it: a listener may spend what the rest of the price needs.
    std::vector<InventoryItemsEvent> changes;
    // Relies on CanTake having refused unknown items and counts too small, since the item is
    // dereferenced and the pile subtracted unchecked. With the piles summed, each item is
    // announced once.
    for (const ItemPileState& pile : Summed(price))
        changes.push_back(Store(*pile.Item(), Count(pile.ItemName) - pile.Count, true, false));
    for (InventoryItemsEvent& change : changes) {
        // A listener told of an earlier pile may have changed this item meanwhile, so the count is
        // read again. The change in the event remains the part that the price took.
        change.ItemCount = Count(change.ItemId);
        Tell(change);
    }
    return true;
}

PurchaseResult InventoryManager::TryBuy(const Purchase& purchase) {
    // Payment comes first: if it fails, nothing is handed over or recorded.
    if (!Take(purchase.Price))
        return PurchaseResult::CannotPay;
    const SaleKind& kind = KindOf(purchase.Type);
    if (kind.AreGoods) {
        for (const GameDataItemWrapper& thing : purchase.Things)
            Put(thing.Id, thing.Count);
    }
    // One record for each thing, which together make the price: the last takes the rest of a custom price.
    int left = purchase.Price.Count;
    for (const GameDataItemWrapper& thing : purchase.Things) {
        const bool isLast = &thing == &purchase.Things.back();
        // A price of 100 for things worth 60 and 50 is recorded as 60 and 40. A price of 50 gives
        // 50 and 0, as a share can't exceed what is left.
        const int share = isLast ? left : std::min(left, thing.PurchaseCost * thing.Count);
        AnalyticsManager::instance->SpendCurrency(purchase.Price.ItemName, kind.Source, thing.Id, share);
        left -= share;
    }
    return PurchaseResult::Bought;
}

// Writes to whatever state it is given and tells nobody. Unlike Put, it doesn't unpack stack items
// or guard against overflow.
void InventoryManager::AddToState(InventoryState& state, const cfg::ItemPile& pile) {
    state.Inventory[pile.Item.Id] += pile.Count;
}

Subscription InventoryManager::RegisterCallback(const Object* owner, std::string_view itemId,
                                                std::function<void(int)> callback) {
    // The first callback for an item creates its entry. It isn't called on registration, so a
    // caller that needs the present count must ask for it.
    return _callbacks[std::string(itemId)].Add(owner, std::move(callback));
}

// The storage's upgrades

int InventoryManager::Level() const {
    return _state->InventoryLevel;
}

const cfg::InventoryUpgrade& InventoryManager::GetUpgradeData() const {
    return DB::instance->GameData.GetInventoryUpgrade(Level());
}

bool InventoryManager::HasNextUpgrade() const {
    // The ids of the upgrades must follow one another without gaps, as a missing number ends the
    // upgrades there.
    return DB::instance->GameData.HasInventoryUpgrade(Level() + 1);
}

// The price of the next upgrade stands in the record of the present level, not in that of the
// level to be reached.
const InventoryManager::Price& InventoryManager::GetUpgradePrice() const {
    return GetUpgradeData().Price;
}

bool InventoryManager::TryUpgradeInventory() {
    if (!HasNextUpgrade())
        return false;
    // Taken before the level rises: afterwards GetUpgradeData would give the next record, with its
    // own price and size.
    const cfg::InventoryUpgrade& upgrade = GetUpgradeData();
    if (!Take(upgrade.Price))
        return false;

    // The level rises before Put tells its listeners of the new size, so they already see the new
    // level.
    ++_state->InventoryLevel;
    Put(InventorySpace(), upgrade.StackSize);
    EventAggregator::instance->HandleUpgradeInventory(upgrade.Price);
    // Each pile of the price gets its own record. The level named is the new one: going from 3 to
    // 4 records "level_4".
    for (const cfg::ItemPile& pile : upgrade.Price) {
        AnalyticsManager::instance->SpendCurrency(pile.Item.Id, CurrencySource::UpgradeInventory,
                                                  fmt::format("level_{}", Level()), pile.Count);
    }
    return true;
}

// Things for workers

int InventoryManager::NewWorkerItems(std::string_view id) const {
    const auto marked = _state->NewWorkerItems.find(id);
    // An item without a mark counts as 0, and asking doesn't create an entry.
    return marked != _state->NewWorkerItems.end() ? marked->second : 0;
}

int InventoryManager::GetTotalNewWorkerItems() const {
    int64_t total = 0;
    for (const auto& [id, count] : _state->NewWorkerItems)
        total += count;
    return Saturated(total);
}

void InventoryManager::MarkWorkerItemAsNew(const std::string& id, int count) {
    // Adds to an earlier mark: 2 and then 3 make 5. The news carries the total of all marked
    // items, not this item's count.
    _state->NewWorkerItems[id] += count;
    EventAggregator::instance->HandleNewWorkerItemsChanged(GetTotalNewWorkerItems());
}

void InventoryManager::UncheckNewWorkerItem(const std::string& id) {
    // Removes the item's whole mark, whatever its count. If there was none, the total is unchanged
    // and nobody is told.
    if (_state->NewWorkerItems.erase(id) > 0)
        EventAggregator::instance->HandleNewWorkerItemsChanged(GetTotalNewWorkerItems());
}

}  // namespace game
