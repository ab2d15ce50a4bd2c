#pragma once

#include <optional>
#include <vector>

#include "game/farm/scene/ObjectCounts.h"

namespace game {

/// How an entry of the shop stands for the player now.
struct ShopOffer {
    /// The entry must sell an object.
    explicit ShopOffer(const cfg::ShopItem& good);

    const cfg::ShopItem* Good;
    /// What the object is when it is finished.
    const cfg::SceneObject* Building;
    std::optional<ObjectLevelData> Levels;
    /// How many copies the player has. Sites count too, and gifts that still wait in the mailbox.
    int Built;
    int Cap;
    bool IsRequirementMet = true;
    int RatingRequired = 0;
    int RatingReward = 0;

    bool IsBelowCap() const { return Built < Cap; }
    /// Whether no level will allow another copy.
    bool IsLimitReached() const { return !IsBelowCap() && (!Levels || Levels->Current == Levels->Next); }
    /// Whether the player may have another copy, whatever it costs.
    bool IsAvailable() const { return IsRequirementMet && IsBelowCap(); }
    bool HasCommunalPlaces() const;

    /// The level that allows the first copy, and its price. 0 where there is none.
    int FirstLevel() const;
    int FirstPrice() const;
};

/// An offer for each entry that sells an object.
std::vector<ShopOffer> OffersOf(const std::vector<const cfg::ShopItem*>& goods);

/// The entries that get a card, by level and then by price. One with an `Order` of 0 or more stands at that place.
std::vector<const cfg::ShopItem*> InShopOrder(const std::vector<const cfg::ShopItem*>& goods);

}  // namespace game
