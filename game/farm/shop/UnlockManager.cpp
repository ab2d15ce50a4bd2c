/*
 * Tracks which shop goods the player has been shown and which keys are unlocked, working on lists
 * in the player's UnlockState. Initialize sets the pointer that the other methods use, so it has
 * to run first. A good counts as shown when it is in both the by-level and the by-requirement
 * list, and IsNew builds on that. Counting the new goods also takes entries out of the
 * by-requirement list, so it can change state and raise an event. The analytics counters and mini
 * game values are separate maps that share nothing with those lists.
 */
#include "game/farm/shop/UnlockManager.h"

#include <algorithm>

#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/farm/shop/ShopOffer.h"
#include "game/player/PlayerState.h"

namespace game {
namespace {

// Looks the key up with find, which adds nothing, so the const getters can use it for keys that
// were never written.
int ValueOrZero(const IdMap<int>& values, std::string_view key) {
    const auto found = values.find(key);
    return found != values.end() ? found->second : 0;
}

/// The player's level allows another copy, and the town has the rating and the places for it.
bool IsAllowedByLevel(const ShopOffer& offer) {
    // Levels is tested first because the count is read through it. With a count of 3, two built
    // copies leave room for another and three do not.
    return offer.Levels && offer.Built < offer.Levels->Current.Count && offer.IsRequirementMet &&
           offer.HasCommunalPlaces();
}

}  // namespace

void UnlockManager::Initialize(PlayerState& state) {
    _state = &state.UnlockState;
}

// The key is stored before the event goes out, so a handler that asks IsUnlocked already gets
// true. A repeated key raises nothing.
void UnlockManager::AddToUnlocked(const std::string& key) {
    if (IsUnlocked(key))
        return;
    _state->UnlockedItems.push_back(key);
    EventAggregator::instance->HandleUnlocked(key);
}

bool UnlockManager::IsUnlocked(std::string_view key) const {
    return std::ranges::count(_state->UnlockedItems, key) > 0;
}

// A later level overwrites the item's first entry instead of adding one: an entry at level 3
// becomes 5 when the item is shown at 5. A pair that is already listed is not added again.
void UnlockManager::AddShownNewItem(const std::string& item, int level) {
    std::vector<ShownByLevelItem>& shown = _state->ShownByLevelItems;
    const auto isThis = [&](const ShownByLevelItem& each) { return each.Id == item && each.Level == level; };
    if (const auto first = std::ranges::find(shown, item, &ShownByLevelItem::Id);
        first != shown.end() && first->Level < level) {
        first->Level = level;
        EventAggregator::instance->HandleShopItemShow();
    } else if (std::ranges::none_of(shown, isThis)) {
        shown.push_back({item, level});
    }
}

void UnlockManager::AddShownByRequirement(const std::string& item) {
    if (IsShownByRequirement(item))
        return;
    _state->ShownByRequirementItems.push_back(item);
    EventAggregator::instance->HandleShopItemShow();
}

void UnlockManager::RemoveShownByRequirement(std::string_view item) {
    // The event depends on something having been erased, so repeated calls from GetNewItemsCount
    // stay silent.
    if (std::erase(_state->ShownByRequirementItems, item) > 0)
        EventAggregator::instance->HandleShopItemShow();
}

// An entry covers its own level and those below: shown at 5 answers true for 4 and 5, but false
// for 6, which makes the item new again.
bool UnlockManager::IsShownByLevel(std::string_view item, int level) const {
    return std::ranges::any_of(_state->ShownByLevelItems,
                               [&](const ShownByLevelItem& shown) { return shown.Id == item && shown.Level >= level; });
}

bool UnlockManager::IsShownByRequirement(std::string_view item) const {
    return std::ranges::count(_state->ShownByRequirementItems, item) > 0;
}

int UnlockManager::GetNewItemsCount(const std::vector<const cfg::ShopItem*>& goods) {
    int count = 0;
    for (const ShopOffer& offer : OffersOf(goods)) {
        if (offer.Good->Category->IgnoreNew)
            continue;
        const std::string& id = offer.Good->SceneObject.Id;
        const cfg::Item* permit = offer.Building->AdditionalCapResource;
        const bool holdsPermit = permit && InventoryManager::instance->Count(*permit) > 0;
        // A held permit opens a good below its cap at the player's level; otherwise the offer's
        // own level decides. The last branch tests the permit and cap again because a permitted
        // good that is merely not new also falls through to it, and must keep its mark.
        if (holdsPermit && offer.IsBelowCap() && IsNew(id, LevelManager::instance->CurrentLevel()))
            ++count;
        else if (IsAllowedByLevel(offer))
            count += IsNew(id, offer.Levels->Current.Level);
        else if (!holdsPermit || !offer.IsBelowCap())
            RemoveShownByRequirement(id);
    }
    return count;
}

// Counts by the level rule alone, so a good that only a permit opens is left out here, although
// GetNewItemsCount may count it.
int UnlockManager::GetAvailableItemsCount(const std::vector<const cfg::ShopItem*>& goods) const {
    return static_cast<int>(std::ranges::count_if(OffersOf(goods), IsAllowedByLevel));
}

int UnlockManager::IncrementAnalyticsCounter(const std::string& id, int amount) {
    return _state->AnalyticsCounters[id] += amount;
}

int UnlockManager::GetAnalyticsCounter(std::string_view id) const {
    return ValueOrZero(_state->AnalyticsCounters, id);
}

void UnlockManager::SaveMiniGameState(const std::string& name, int value) {
    _state->MiniGamesData[name] = value;
}

int UnlockManager::GetMiniGameValue(std::string_view key) const {
    return ValueOrZero(_state->MiniGamesData, key);
}

}  // namespace game
