/*
 * Sets how many units of each drawn good an order asks for, in one of two ways. FillToExp starts
 * from the counts it is given and adds single units by weighted roll until nothing more fits.
 * FillToExpTimeCapped overwrites the counts with random shares, then moves units over to one good.
 * Both change the goods in place and need at least one good, each with a Value above 0.
 */
#include "game/orders/board/OrderFilling.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Orders.h"
#include "game/core/utils/WeightedRollUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/production/ProductionManager.h"
#include "game/production/models/TimeCounterContext.h"

namespace game::OrderGenerator {
namespace {

/// The share by which a time-capped order may miss its experience.
constexpr float ExperienceTolerance = 0.2f;

// Rounds down: 100 experience at 30 a unit gives 3. A negative experience can give a negative
// count, so the callers clamp the result.
int UnitsWorth(float experience, const WeightedItem& good) {
    return static_cast<int>(experience / static_cast<float>(good.Value));
}

float SecondsForAll(const WeightedItems& goods) {
    // One context runs through all goods, so stock that went towards one is not counted again for
    // the next.
    TimeCounterContext stock;
    float seconds = 0;
    for (const WeightedItem& good : goods)
        seconds += good.SecondsFor(good.Count, &stock);
    return seconds;
}

// A sole good gets the whole experience, and no good gets less than one unit. With 100 experience,
// shares of 0.75 and 0.25, and goods worth 10 and 20, the counts become 7 and 1.
void ShareOutAtRandom(WeightedItems& goods, float experience) {
    std::vector<float> shares(goods.size(), 1);
    if (goods.size() > 1)
        std::ranges::generate(shares, [] { return Random::Shared().Range(0.0f, 1.0f); });
    const float sum = std::accumulate(shares.begin(), shares.end(), 0.0f);
    for (size_t i = 0; i < goods.size(); ++i)
        goods[i].Count = std::max(sum > 0 ? UnitsWorth(experience * shares[i] / sum, goods[i]) : 0, 1);
}

}  // namespace

const std::string& WeightedItem::Id() const {
    return Item->TargetItem.Id;
}

float WeightedItem::SecondsFor(int count, TimeCounterContext* context) const {
    return ProductionManager::instance->GetProductionTimeRecursive(Id(), context, count);
}

bool ComesFromFactory(std::string_view itemId) {
    return ProductionManager::instance->GetItemSource(itemId) == SourceType::Factory;
}

int ValueOf(const WeightedItems& goods) {
    int value = 0;
    for (const WeightedItem& good : goods)
        value += good.Count * good.Value;
    return value;
}

float FillToExp(WeightedItems& goods, float experience, float timeBudget) {
    const cfg::OrderSettings& settings = DB::OrderSettings();
    const bool checksTime = settings.AccountForTime && std::ssize(goods) <= settings.MaximumForTimeChecks;
    const bool areTwoFactoryGoods =
        goods.size() == 2 && std::ranges::all_of(goods, ComesFromFactory, &WeightedItem::Id);

    TimeCounterContext stock;
    std::vector<float> seconds;
    // The units a good comes with are timed but not held against the budget, so even a slow good
    // keeps them.
    for (const WeightedItem& good : goods)
        seconds.push_back(checksTime ? good.SecondsFor(good.Count, &stock) : 0);
    stock.CommitLastCount();

    // Whoever has to fill the whole storage for one order has no room left for anything else.
    const int mostUnits = InventoryManager::instance->TotalSpace() / 2;
    // A good that can grow no more loses its weight.
    for (auto units = std::ssize(goods); units < mostUnits;) {
        // With 100 experience and one unit each of goods worth 30 and 20, 50 is missing. One more
        // of the first leaves 20, which rules that good out but still admits one more of the
        // second.
        const float missing = experience - static_cast<float>(ValueOf(goods));
        for (WeightedItem& good : goods) {
            if (static_cast<float>(good.Value) > missing || good.Count >= good.MostCount)
                good.Weight = 0;
        }
        WeightedItem* good = WeightedRollUtils::WeightedRoll(goods, &WeightedItem::Weight);
        if (!good)
            break;

        if (checksTime) {
            const size_t index = good - goods.data();
            float more = good->SecondsFor(1, &stock);
            // While two factory goods grow side by side, the slower one sets the pace.
            if (areTwoFactoryGoods && goods[1 - index].Weight > 0)
                more = std::max(more, goods[1 - index].SecondsFor(1, nullptr));
            // The refused unit must give back the stock it was counted against, or the other goods
            // would seem slower to make than they are.
            if (seconds[index] + more >= timeBudget) {
                good->Weight = 0;
                stock.ReverseLastCount();
                continue;
            }
            seconds[index] += more;
            stock.CommitLastCount();
        }
        ++good->Count;
        ++units;
    }
    return std::ranges::max(seconds);
}

float FillToExpTimeCapped(WeightedItems& goods, float experience, float minTime, float capTime) {
    ShareOutAtRandom(goods, experience);
    float seconds = SecondsForAll(goods);
    const auto isInRange = [&] {
        return minTime < seconds && seconds < capTime &&
               std::abs(static_cast<float>(ValueOf(goods)) - experience) < ExperienceTolerance * experience;
    };

    WeightedItem& grown = *GetRandomItem(goods);
    // Each pass takes one unit from another good, so the loop ends at the latest when only `grown`
    // is left. With 100 experience, `grown` worth 10 and two units of a good worth 30, one pass
    // leaves one of those and raises `grown` to 7.
    while (!isInRange()) {
        std::vector<WeightedItem*> others;
        for (WeightedItem& good : goods) {
            if (&good != &grown && good.Count > 0)
                others.push_back(&good);
        }
        if (others.empty())
            break;
        --GetRandomItem(others)->Count;
        const int valueOfOthers = ValueOf(goods) - grown.Count * grown.Value;
        grown.Count = std::max(UnitsWorth(experience - static_cast<float>(valueOfOthers), grown), 0);
        seconds = SecondsForAll(goods);
    }
    return seconds;
}

}  // namespace game::OrderGenerator
