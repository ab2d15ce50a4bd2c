// What conditions and conversations can ask of the economy, and do to it.

#include <cctype>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/counters/CountPanels.h"
#include "game/economy/rewards/RewardObject.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/economy/storage/UIWindowInventoryUpgradeOffer.h"
#include "game/interface/UIManager.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

// Looked up at each call, since the scripts are registered apart from the manager's creation.
InventoryManager& Holdings() {
    return *InventoryManager::instance;
}

/// Finds an item also by an id whose capital was forgotten.
const cfg::Item* ItemNamed(std::string id) {
    // Only an id that isn't found as written is changed, and only in its first letter: "bread"
    // becomes "Bread". If that is unknown too, the result is null, which callers must check. The
    // cast to unsigned char is needed because toupper is undefined for negative values.
    if (!id.empty() && !DB::instance->GameData.HasItem(id))
        id[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(id[0])));
    return DB::instance->GameData.FindItem(id);
}

/// The storage's size, coins, gems and experience.
bool IsProtected(const cfg::Item& item) {
    // Compares addresses, not ids, so `item` must be the configuration's own object and not a
    // copy.
    return &item == &InventoryManager::InventorySpace() || &item == &InventoryManager::SoftCurrency() ||
           &item == &InventoryManager::HardCurrency() || &item == &InventoryManager::Experience();
}

void ShowChangeOf(const cfg::Item& item) {
    FlyAnimationsManager::instance->RunAddAnyItemAnimation(item, Vec3(0), true,
                                                           {.Type = FlyTypes::WindowDrop, .Order = 10});
}

void PutAllItems() {
    int amount = 0;
    for (const cfg::Item& item : DB::instance->GameData.GetItems()) {
        // Visible items get rising counts, which makes them easy to tell apart. A hidden item gets
        // the number reached so far without raising it: visible, hidden, visible gives 1, 1, 2.
        if (!IsProtected(item))
            Holdings().Put(item, item.IsHidden ? amount : ++amount);
    }
}

void ClearStorage() {
    for (const cfg::Item& item : DB::instance->GameData.GetItems()) {
        // Takes the whole count, so the item ends at zero. The city rating and fair tickets are
        // not on the protected list and are cleared as well.
        if (!IsProtected(item))
            Holdings().Take(item, Holdings().Count(item));
    }
    // The storage's size is protected from the loop above, so this adds to it: 50 becomes 51.
    Holdings().Put(InventoryManager::InventorySpace(), 1);
}

/// Two of each, in a gift box.
void GiveReward(const std::vector<std::string>& itemIds) {
    // The items are put into the storage before the box opens. Their ids must be exact, as
    // ItemNamed isn't asked here.
    std::vector<ItemPileState> piles;
    for (const std::string& id : itemIds) {
        piles.push_back({id, 2});
        Holdings().Put(DB::instance->GameData.GetItem(id), piles.back().Count);
    }
    UILootBoxReward::Unpack(RewardObject(piles));
    UIManager::instance->HideDevkeys();
}

void ScrollInventory(const std::string& itemId) {
    UIManager& windows = *UIManager::instance;
    // Must be asked before a window is enqueued, because the answer also decides below whether to
    // scroll now or later.
    const bool isOpen = windows.IsTopWindow<UIWindowInventory>();
    const Ref window = isOpen ? Ref(windows.GetTop<UIWindowInventory>()) : windows.EnqueueWindow<UIWindowInventory>();
    const cfg::Item* item = DB::instance->GameData.FindItem(itemId);
    // By now the window has been requested, so an unknown item still opens the storage, just
    // without scrolling.
    if (!window || !item)
        return;
    // A window that was already open can scroll at once. A new one waits until it is activated,
    // and scrolls that one time only, so that later activations leave the player's position alone.
    if (isOpen)
        window->ScrollToItem(*item);
    else
        window->OnActivated.AddOnce(window.Get(), [window, item] { window->ScrollToItem(*item); });
}

const LuaRegistrator economyWindows([](Script& script) {
    script.Register("scrollInventory", ScrollInventory);
    script.Register("showInventoryUpgrade", [] {
        UIManager::instance->ActivatePopup<UIWindowInventoryUpgradeOffer>();
        UIManager::instance->HideDevkeys();
    });
});

const LuaRegistrator economyQuestions([](Script& script) {
    // Only "player" has a level here; any other name gives 0.
    script.Register("level",
                    [](std::string who) { return who == "player" ? LevelManager::instance->CurrentLevel() : 0; });
    script.Register("expRequired", [] { return LevelManager::instance->MissingExperience(); });
    script.Register("count", [](std::string itemId) { return Holdings().Count(itemId); });
});

const LuaRegistrator economyChanges([](Script& script) {
    // An unknown id does nothing. Only this and "remove" mend a forgotten capital; the other
    // functions need the exact id.
    script.Register("put", [](std::string itemId, int count) {
        if (const cfg::Item* item = ItemNamed(itemId)) {
            Holdings().Put(*item, count);
            ShowChangeOf(*item);
        }
    });
    // Take is all or nothing: with 3 held, removing 5 leaves the 3 and shows no animation.
    script.Register("remove", [](std::string itemId, int count) {
        if (const cfg::Item* item = ItemNamed(itemId); item && Holdings().Take(*item, count))
            ShowChangeOf(*item);
    });
    // Does the same as "remove" without an animation, and gives the script no sign of a failure.
    script.Register("take", [](std::string itemId, int count) { Holdings().Take(itemId, count); });
    script.Register("giveReward", GiveReward);
    script.Register("putAll", PutAllItems);
    script.Register("clearStorage", ClearStorage);
    // Leaves one place free: with 50 places and none used after clearing, it puts 49. With a room
    // of 1 or less there is nothing to add.
    script.Register("almostfullstorage", [](std::string itemId) {
        ClearStorage();
        // Not `FreeSpace`, which has no end in some lessons.
        if (const int room = Holdings().TotalSpace() - Holdings().UsedSpace(); room > 1)
            Holdings().Put(itemId, room - 1);
    });
    // Raises the size but not the storage's upgrade level, so the next upgrade and its price stay
    // as they were.
    script.Register("addNewInventorySpace", [] { Holdings().Put(InventoryManager::InventorySpace(), 100); });
});

}  // namespace
}  // namespace game
