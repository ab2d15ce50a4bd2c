/*
 * Measures the economy from its documents: what goods pay, what a town holds at each level, and
 * when something new arrives. The report goes level by level and then day by day, while the checks
 * append their complaints to one shared list. Both lean on `_progression`, which tells from which
 * level an item, a condition or a further copy of a building is within reach. Items are compared
 * by address, so they must all come from the same configuration.
 */
#include "game/developer/balance/Balance.h"

#include <algorithm>
#include <cmath>
#include <set>

#include <spdlog/fmt/fmt.h>

#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Trucks.h"
#include "game/configuration/documents/Workers.h"
#include "game/developer/balance/Calendar.h"

namespace game {
namespace {

// Adds up every pile of the item, as a list may hold several; 0 if there is none.
int CountIn(std::span<const cfg::ItemPile> piles, const cfg::Item& item) {
    int count = 0;
    for (const cfg::ItemPile& pile : piles)
        count += pile.Item.Target == &item ? pile.Count : 0;
    return count;
}

std::string Clock(double seconds) {
    // Rounded before it is split, so that 59.6 seconds become 0:01:00 and not 0:00:60. 3725
    // seconds give 1:02:05.
    const long whole = std::lround(seconds);
    return fmt::format("{}:{:02}:{:02}", whole / 3600, whole / 60 % 60, whole % 60);
}

double DayOf(const Calendar::Entry& entry) {
    // The 1.0 keeps the fraction: at four visits a day, visit 6 is day 1.5.
    return 1.0 * entry.Visit / Calendar::VisitsADay;
}

std::string When(int level) {
    return level == Progression::Never ? "never" : fmt::format("only from level {}", level);
}

}  // namespace

Balance::Balance(const DB& configuration)
    : _configuration(configuration), _data(configuration.GameData), _progression(configuration) {}

// Sums over all copies that can be had at the level, not over what a player has really built.
// Places begin with the starting capacity, to which communal buildings add; those that houses take
// are counted apart, so that `CheckLevel` can compare the two.
Balance::Town Balance::TownAt(int level) const {
    Town town{.Places = _data.StartSettings().StartingCommunalCapacity};
    for (const cfg::SceneObject* building : _progression.Buildings()) {
        const int copies = _progression.CopiesAt(*building, level);
        // One workplace for each copy, even where a building has more than one of these kinds of
        // data.
        if (building->FactoryData || building->FieldData || building->PastureData)
            town.Workplaces += copies;
        if (const cfg::HouseData* house = building->HouseData) {
            town.Beds += copies * house->WorkerSlots;
            town.PlacesTaken += copies * house->CommunalRequired;
        }
        if (const cfg::CommunalData* communal = building->CommunalData)
            town.Places += copies * communal->CommunalCapacity;
    }
    return town;
}

std::vector<const cfg::ShopItem*> Balance::NewInShop(int level) const {
    std::vector<const cfg::ShopItem*> cards;
    for (const cfg::ShopItem& card : _data.GetShopItems()) {
        // A card without a price is no offer. `ReportLevel` relies on this when it takes the last
        // price of the list.
        if (!card.SceneObject || card.Price.empty())
            continue;
        const cfg::SceneObject& building = GetEndChildResult(*card.SceneObject);
        // Only a rise against the level before counts: 2 copies at level 6 and 3 at level 7 make
        // the card new at 7 alone.
        if (_progression.CopiesAt(building, level) > _progression.CopiesAt(building, level - 1))
            cards.push_back(&card);
    }
    return cards;
}

int Balance::OrderCoins(const cfg::Item& item) const {
    const cfg::Item& coin = *_data.CurrencySettings().SoftCurrencyItem;
    for (const cfg::RequestOrderData& request : _data.GetRequestOrderDatas()) {
        // The first request for the item decides, even if its reward holds no coins and the result
        // is 0. The sale price is only for items that no request asks for.
        if (request.TargetItem.Target == &item)
            return CountIn(request.Reward, coin);
    }
    return &item == &coin ? 1 : item.SalePrice;
}

// A good that pays 20 and takes two ingredients at 6 each gains 8. The result can be negative,
// which `CheckGoods` reports.
int Balance::Gain(const Good& good) const {
    int gain = OrderCoins(*good.Item);
    for (const cfg::ItemPile& ingredient : good.Ingredients)
        gain -= ingredient.Count * OrderCoins(*ingredient.Item);
    return gain;
}

int Balance::AskedFromLevel(const cfg::Item& item, std::string_view condition) const {
    // Both conditions must be met, so the later level counts: 4 and 7 give 7.
    return std::max(_progression.LevelOfCondition(item.Requirement), _progression.LevelOfCondition(condition));
}

std::string Balance::Report() const {
    std::string report =
        "Coins are what an order pays a piece; the gain is these less those of the ingredients.\n"
        "Its rate is that of one full building that never stands still.\n";
    for (int level = 1; level <= _progression.TopLevel(); ++level)
        report += ReportLevel(level);
    return report + ReportDays();
}

std::string Balance::ReportLevel(int level) const {
    const Town town = TownAt(level);
    std::string text = fmt::format("\nLevel {}: {} workplaces, {} beds, ", level, town.Workplaces, town.Beds);
    if (level < _progression.TopLevel()) {
        // The index counts from 0, so level 3 reads the fourth row. The top level never gets here.
        const cfg::Level& row = _data.GetLevels()[level];
        text += fmt::format("{} experience in about {} orders\n", row.Experience, row.RequestsOnLevel);
    } else {
        text += "the top\n";
    }

    for (const Good& good : _progression.Goods()) {
        if (good.Level != level)
            continue;
        // The hourly rate takes all pieces made at once: a gain of 8, with 3 at once in 1200
        // seconds, is 8 * 3 * 3600 / 1200 = 72.
        text += fmt::format("  {:<11}{:<12}{:>8} ({:>8} from scratch) {:>4} coins, gain {:>3} = {:>4.0f} an hour\n",
                            good.Item->Id, good.Building->Id, Clock(good.Seconds), Clock(good.SecondsFromScratch),
                            OrderCoins(*good.Item), Gain(good), Gain(good) * good.AtOnce * 3600 / good.Seconds);
    }

    std::vector<std::string> offers;
    for (const cfg::ShopItem* card : NewInShop(level)) {
        const cfg::SceneObject& building = GetEndChildResult(*card->SceneObject);
        const size_t owned = _progression.CopiesAt(building, level - 1);
        // The price depends on the copies that could be owned a level earlier, and the last one
        // holds for all further copies: with three prices and five copies, the third.
        const cfg::ItemPile& price = card->Price[std::min(owned, card->Price.size() - 1)];
        offers.push_back(fmt::format("{} for {}", building.Id, price.Count));
    }
    if (!offers.empty())
        text += fmt::format("  Shop: {}\n", fmt::join(offers, ", "));
    return text;
}

std::string Balance::ReportDays() const {
    std::string text = "\nWhat comes after level 5, on which day, with four visits a day:";
    const Calendar calendar(_configuration, _progression);
    int visit = 0;
    for (const Calendar::Entry& entry : calendar.Entries()) {
        // Entries of visit 0 are left out. Neighbours with the same visit share a line, so this
        // needs the entries in order of their visits.
        if (entry.Visit > 0)
            text += (entry.Visit == visit ? ", " : fmt::format("\n  {:>5.2f}  ", DayOf(entry))) + entry.News;
        visit = entry.Visit;
    }
    return text + "\n";
}

std::vector<std::string> Balance::Faults() const {
    Lines faults;
    CheckGoods(faults);
    CheckTrades(faults);
    CheckBuyers(faults);
    CheckOffers(faults);
    CheckStoragePay(faults);
    CheckTruckPay(faults);
    CheckJobsPay(faults);
    CheckErrandsPay(faults);
    CheckRequests(faults);
    CheckDays(faults);
    // The checks above judge the documents as a whole and run once; these two depend on the level
    // and run for each.
    for (int level = 1; level <= _progression.TopLevel(); ++level) {
        CheckLevel(level, faults);
        CheckBoard(level, faults);
    }
    return faults;
}

void Balance::CheckLevel(int level, Lines& faults) const {
    if (std::ranges::count(_progression.Goods(), level, &Good::Level) == 0 && NewInShop(level).empty())
        faults.push_back(fmt::format("Level {} brings nothing new", level));

    const Town town = TownAt(level);
    if (town.Beds < town.Workplaces)
        faults.push_back(fmt::format("Level {} has {} workplaces, but {} beds", level, town.Workplaces, town.Beds));
    if (town.Places < town.PlacesTaken) {
        faults.push_back(fmt::format("Level {} offers houses that take {} places, but the town has {}", level,
                                     town.PlacesTaken, town.Places));
    }
}

void Balance::CheckDays(Lines& faults) const {
    constexpr int TwoDays = 2 * Calendar::VisitsADay;
    const Calendar calendar(_configuration, _progression);
    const Calendar::Entry* last = nullptr;
    for (const Calendar::Entry& entry : calendar.Entries()) {
        // Compares neighbours only, so the time before the first entry and after the last is not
        // judged. At four visits a day the limit is 8: visits 3 and 11 are a fault, 3 and 10 are
        // not.
        if (last && entry.Visit - last->Visit >= TwoDays) {
            faults.push_back(fmt::format("From day {} at level {} nothing new comes until day {}: after {} follows {}",
                                         DayOf(*last), last->Level, DayOf(entry), last->News, entry.News));
        }
        last = &entry;
    }
}

void Balance::CheckGoods(Lines& faults) const {
    // Items that come by another way than the usual making. They are excused from the first check
    // below, which would otherwise call them out of reach.
    std::set<const cfg::Item*> given;
    for (const cfg::DropPile& drop : _data.GetDropPiles())
        given.insert(drop.Item);
    for (const cfg::OrdersProgressItems& gift : _data.GetOrdersProgressItems())
        given.insert(gift.Item);
    // What only a trained worker makes belongs to no level.
    for (const cfg::WorkerSkill& skill : _data.GetWorkerSkills()) {
        for (const cfg::UniqueRecipes& unique : skill.AdditionalRecipesByLevel) {
            if (unique.Recipe)
                given.insert(unique.Recipe->Result);
        }
    }
    for (const cfg::Item& item : _data.GetItems()) {
        if (!item.IsHidden && !given.contains(&item) && _progression.LevelOf(item) > _progression.TopLevel())
            faults.push_back(fmt::format("{} can never be made, and no truck or gift brings it", item.Id));
    }

    for (const Good& good : _progression.Goods()) {
        // `Level` also waits for the ingredients: a good offered at level 4 whose ingredients come
        // at 6 is a fault.
        if (good.Level > good.OfferedAtLevel) {
            faults.push_back(fmt::format("{} is offered at level {}, but its ingredients can be made {}", good.Item->Id,
                                         good.OfferedAtLevel, When(good.Level)));
        }
        // Breaking even is a fault too, since the work would then earn nothing.
        if (Gain(good) <= 0)
            faults.push_back(fmt::format("{} pays no more than its ingredients", good.Item->Id));
    }
}

void Balance::CheckRequests(Lines& faults) const {
    const auto check = [&](std::string_view asker, const cfg::Item& item, int askedFrom) {
        // The same level is fine; only an item that is asked for before it can be made is a fault,
        // such as one asked for from 5 and made from 7.
        if (const int made = _progression.LevelOf(item); made > askedFrom) {
            faults.push_back(fmt::format("{} may ask for {} at level {}, which can be made {}", asker, item.Id,
                                         askedFrom, When(made)));
        }
    };

    for (const cfg::RequestOrderData& request : _data.GetRequestOrderDatas())
        check("The board", *request.TargetItem, AskedFromLevel(*request.TargetItem, request.SpecialCondition));

    for (const cfg::Order& order : _data.GetOrders()) {
        // The earliest slot counts, but not before the order's own condition: slots from 6 and 9
        // with a condition from 4 ask from level 6. Without slots it stays `Never`.
        int firstSlot = Progression::Never;
        for (const auto& slot : order.Slots)
            firstSlot = std::min(firstSlot, _progression.LevelOfCondition(slot->UnlockCondition));
        for (const cfg::RequestOrderPile& pile : order.Content) {
            check(order.Id, *pile.OrderItem->TargetItem,
                  std::max(firstSlot, _progression.LevelOfCondition(order.Condition)));
        }
    }

    // No truck asks before this level, so a request with an earlier condition is judged from here
    // on.
    const int firstTruck = _data.SalesConfiguration().UnlockLevel;
    for (const cfg::TruckRequestData& request : _data.GetTruckRequestDatas())
        check("A truck", *request.Item, std::max(firstTruck, AskedFromLevel(*request.Item, request.SpecialCondition)));
    for (const cfg::TruckStartRequest& request : _data.GetTruckStartRequests()) {
        for (const cfg::RequestRecipe& box : request.Recipes)
            check("One of the first trucks", *box.Item, firstTruck);
    }
}

void Balance::CheckBoard(int level, Lines& faults) const {
    std::set<const cfg::OrderSlot*> served;
    for (const cfg::Order& order : _data.GetOrders()) {
        if (order.ContentType != cfg::OrderContentType::Generated ||
            _progression.LevelOfCondition(order.Condition) > level)
            continue;
        CheckGeneratedOrder(order, level, faults);
        // An order with a limit can be used up, so it doesn't keep its slots supplied, though its
        // size is checked all the same. One unlimited order is enough for a slot.
        if (order.GenerationLimit <= 0)
            served.insert(order.Slots.begin(), order.Slots.end());
    }
    for (const cfg::OrderSlot& slot : _data.GetOrderSlots()) {
        if (_progression.LevelOfCondition(slot.UnlockCondition) <= level && !served.contains(&slot))
            faults.push_back(fmt::format("At level {}, {} runs out of orders", level, slot.Id));
    }
}

// The board leaves out goods that are worth too little, and asks for the others until the order has its size.
void Balance::CheckGeneratedOrder(const cfg::Order& order, int level, Lines& faults) const {
    const cfg::CurrencySettings& currencies = _data.CurrencySettings();
    const float size = _progression.OrderSize(level) * order.GenerationExpMod;
    // The good with the least worth that is still allowed gives the highest number. It stays 0
    // only if no good qualifies, as each that does counts for at least 1.
    int mostUnits = 0;
    for (const cfg::RequestOrderData& request : _data.GetRequestOrderDatas()) {
        // In experience, not coins. A request without any is passed over, which also keeps the
        // division below from a zero.
        const auto worth = static_cast<float>(CountIn(request.Reward, *currencies.ExperienceItem));
        if (worth > 0 && worth >= size * _data.OrderSettings().MinimumItemValue &&
            AskedFromLevel(*request.TargetItem, request.SpecialCondition) <= level)
            mostUnits = std::max({mostUnits, 1, static_cast<int>(size / worth)});
    }

    // Space from the starting inventory alone, whatever the level, so later growth of the storage
    // doesn't hide an order that is too large for it.
    const int storage = CountIn(_data.StartSettings().Inventory, *currencies.InventorySpaceItem);
    if (mostUnits == 0) {
        faults.push_back(fmt::format("At level {}, no good is worth enough for {}", level, order.Id));
    } else if (mostUnits > storage) {
        faults.push_back(fmt::format("At level {}, {} may ask for {} goods, but the first storage holds {}", level,
                                     order.Id, mostUnits, storage));
    }
}

}  // namespace game
