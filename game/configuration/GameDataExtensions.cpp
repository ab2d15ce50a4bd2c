/*
 * Answers small questions about configuration documents: conversions, random values from ranges,
 * and look-ups in rewards, requirements, chapters and the shop. The functions keep no state of
 * their own; the random ones draw from the shared generator, and TopLevel and GetShopCategory read
 * whole lists from GameData. The pointers and references they return point into the documents, so
 * they must not outlive these.
 */
#include "game/configuration/GameDataExtensions.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "game/configuration/GameData.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Store.h"
#include "game/configuration/documents/Trucks.h"

namespace game {
namespace {

// Gives the first pile whose item id is exactly "Experience", case included. The result points
// into `reward`. Null lets each GetExp choose its own fallback.
const cfg::ItemPile* ExperienceIn(const std::vector<cfg::ItemPile>& reward) {
    const auto found =
        std::ranges::find_if(reward, [](const cfg::ItemPile& pile) { return pile.Item.Id == "Experience"; });
    return found != reward.end() ? &*found : nullptr;
}

}  // namespace

Vec3 ToVector3(const cfg::Vector& vector) {
    return {vector.X, vector.Y, vector.Z};
}

Vec2 ToVector2(const cfg::Vector& vector) {
    return {vector.X, vector.Y};
}

Point ToPoint(const cfg::Size& size) {
    return {size.Width, size.Height};
}

// Both halves of the pair must be set, because they are dereferenced here.
CellData ToCellData(const cfg::VectorPair& cell) {
    return {ToVector3(*cell.First), ToVector3(*cell.Second)};
}

int GetRandomValue(const cfg::RangeInteger& range) {
    return Random::Shared().Range(range.Min, range.Max);
}

float GetRandomValue(const cfg::RangeNumber& range) {
    return Random::Shared().Range(range.Min, range.Max);
}

int TopLevel(const GameData& data) {
    const auto levels = data.GetLevels();
    const int rows = static_cast<int>(levels.size());
    // The level comes from the number of rows and is not read from one: 50 rows give 49 if the
    // last asks for no experience, else 50. No rows give 0, and the test for that must come before
    // the last row is read.
    return rows > 0 && levels[rows - 1].Experience == 0 ? rows - 1 : rows;
}

bool IsCurrency(const cfg::Item* item) {
    return item && item->Type == cfg::ItemType::Currency;
}

// The names of the enumerators are the list of items, so a new enumerator is recognised without a
// change here. The loop cannot stop early, so the matches are joined with `|=`.
bool IsTruckItem(std::string_view itemId) {
    bool isNamed = false;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<cfg::SalesConfigurationTruckItems>>(
        [&](auto item) { isNamed |= EqualsIgnoringCase(item.name, itemId); });
    return isNamed;
}

// The entry at index `forAmount` is the price of the next object: with three entries, owners of 0
// to 2 objects get a list, and an owner of 3 gets null.
const std::vector<cfg::ItemPile>* GetRequirement(const cfg::SceneObject& object, size_t forAmount) {
    return forAmount < object.AmountData.size() ? &object.AmountData[forAmount].BuildingRequirement : nullptr;
}

int GetExp(const cfg::RequestOrderData& good) {
    const cfg::ItemPile* experience = ExperienceIn(good.Reward);
    return experience ? experience->Count : 0;
}

// A pile with a count of 0 still counts as a reward and gives 0. The item is read only when there
// is no such pile, and must be set then.
int GetExp(const cfg::TruckRequestData& good) {
    const cfg::ItemPile* experience = ExperienceIn(good.Reward);
    return experience ? experience->Count : good.Item->RewardExp;
}

const std::string& ChibiId(const cfg::Hero& hero) {
    return hero.Chibi.Id;
}

const cfg::NarrativeMilestone* GetLastMilestone(const cfg::NarrativeArc* arc) {
    return arc && !arc->Milestones.empty() ? &arc->Milestones.back() : nullptr;
}

const std::string& GetStoreId(const cfg::Billing& product) {
    return product.GooglePlayId;
}

const std::string& GetStoreOldPriceId(const cfg::Billing& product) {
    return product.GooglePlayOldId;
}

const std::string& GetStoreId(const cfg::Subscriptions& subscription) {
    return subscription.GooglePlayId;
}

// Entries without a category are left out. The list's iterator yields references to the documents
// themselves, so the addresses stay valid after the loop.
std::vector<const cfg::ShopItem*> GetShopCategory(const GameData& data, cfg::ShopCatergoryCategoryType category) {
    std::vector<const cfg::ShopItem*> items;
    for (const cfg::ShopItem& item : data.GetShopItems()) {
        if (item.Category && item.Category->CategoryType == category)
            items.push_back(&item);
    }
    return items;
}

}  // namespace game
