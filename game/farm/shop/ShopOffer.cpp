/*
 * Works out how a shop entry stands for the player and orders a page's entries by it. A
 * `ShopOffer` is a snapshot: its constructor reads counts, cap and requirement once, so it goes
 * stale when buildings or the inventory change. `InShopOrder` builds offers through `OffersOf`,
 * then drops, sorts and pins them, and returns only the pointers to the configuration entries.
 */
#include "game/farm/shop/ShopOffer.h"

#include <algorithm>
#include <tuple>

#include "game/configuration/Evolution.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/BuildingsManager.h"

namespace game {
namespace {

int RatingAmong(const std::vector<cfg::ItemPile>& piles) {
    int rating = 0;
    for (const cfg::ItemPile& pile : piles)
        rating += pile.Item.Id == InventoryManager::CityRating().Id ? pile.Count : 0;
    return rating;
}

}  // namespace

// Members are initialised in the order of their declaration. `Levels`, `Built`, `Cap` and
// `RatingReward` read `Building`, so it must stay declared before them.
ShopOffer::ShopOffer(const cfg::ShopItem& good)
    : Good(&good),
      Building(&GetEndChildResult(*good.SceneObject)),
      Levels(ObjectCounts::LevelForCount(*Building)),
      Built(ObjectCounts::CountWithEvolve(*good.SceneObject, false) +
            BuildingsManager::instance->CountGifts(*Building)),
      Cap(BuildingsManager::Cap(*Building)),
      RatingReward(RatingAmong(Building->BuildingReward)) {
    // Without a next requirement the defaults stand: it counts as met and the rating needed is 0.
    if (const std::vector<cfg::ItemPile>* requirement = BuildingsManager::GetNextRequirement(*good.SceneObject)) {
        IsRequirementMet = InventoryManager::instance->CanTake(*requirement);
        RatingRequired = RatingAmong(*requirement);
    }
}

bool ShopOffer::HasCommunalPlaces() const {
    const auto& house = Building->HouseData;
    return !house || house->CommunalRequired <= 0 ||
           BuildingsManager::instance->HasCommunalCapacity(house->CommunalRequired);
}

int ShopOffer::FirstLevel() const {
    return Levels ? Building->LevelRequirements.front().Level : 0;
}

int ShopOffer::FirstPrice() const {
    return Good->Price.empty() ? 0 : Good->Price.front().Count;
}

std::vector<ShopOffer> OffersOf(const std::vector<const cfg::ShopItem*>& goods) {
    std::vector<ShopOffer> offers;
    for (const cfg::ShopItem* good : goods) {
        if (good->SceneObject)
            offers.emplace_back(*good);
    }
    return offers;
}

std::vector<const cfg::ShopItem*> InShopOrder(const std::vector<const cfg::ShopItem*>& goods) {
    std::vector<ShopOffer> offers = OffersOf(goods);
    std::erase_if(offers, [](const ShopOffer& offer) { return !offer.Levels && offer.Cap <= 0; });
    // Every negative `Order` counts as -1, so the entries without a place come first. Ties keep
    // their incoming order.
    std::ranges::stable_sort(offers, {}, [](const ShopOffer& offer) {
        return std::tuple(std::max(offer.Good->Order, -1), offer.FirstLevel(), offer.FirstPrice());
    });

    // The pinned ones come last, and each goes behind the one before it.
    std::vector<const cfg::ShopItem*> ordered;
    int earliest = 0;
    for (const ShopOffer& offer : offers) {
        int place = std::ssize(ordered);
        if (offer.Good->Order >= 0) {
            // With A B C D placed and pinned orders 1, 1 and 9, the places are 1, 2 and 6: A X Y B
            // C D Z. `earliest` never exceeds the size, as `clamp` needs.
            place = std::clamp(offer.Good->Order, earliest, place);
            earliest = place + 1;
        }
        ordered.insert(ordered.begin() + place, offer.Good);
    }
    return ordered;
}

}  // namespace game
