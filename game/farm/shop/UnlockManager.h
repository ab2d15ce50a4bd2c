#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"

namespace cfg {
struct ShopItem;
}

namespace game {

struct UnlockState;

/// Remembers what the player has been shown, so that the rest can be marked as new; and other features' small flags
/// and counters.
class UnlockManager : public BaseManager<UnlockManager> {
public:
    /// Below this level everything is new, so nothing is marked.
    static constexpr int MinLvlToNotify = 2;

    void Initialize(PlayerState& state) override;

    void AddToUnlocked(const std::string& key);
    bool IsUnlocked(std::string_view key) const;

    // The shop's goods, by the id of the object that is sold

    void AddShownNewItem(const std::string& item, int level);
    void AddShownByRequirement(const std::string& item);
    void RemoveShownByRequirement(std::string_view item);
    bool IsShownByLevel(std::string_view item, int level) const;
    bool IsShownByRequirement(std::string_view item) const;
    bool IsShown(std::string_view item, int level) const {
        return IsShownByLevel(item, level) && IsShownByRequirement(item);
    }
    bool IsNew(std::string_view item, int level) const { return level >= MinLvlToNotify && !IsShown(item, level); }
    /// Counts the goods that are new. One that cannot be built now becomes new again once it can.
    int GetNewItemsCount(const std::vector<const cfg::ShopItem*>& goods);
    int GetAvailableItemsCount(const std::vector<const cfg::ShopItem*>& goods) const;

    /// Adds to a counter, and gives its new value.
    int IncrementAnalyticsCounter(const std::string& id, int amount);
    int GetAnalyticsCounter(std::string_view id) const;
    void SaveMiniGameState(const std::string& name, int value);
    int GetMiniGameValue(std::string_view key) const;

private:
    UnlockState* _state = nullptr;
};

}  // namespace game
