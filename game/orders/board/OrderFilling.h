#pragma once

#include <limits>
#include <string>
#include <string_view>
#include <vector>

namespace cfg {
struct RequestOrderData;
}

namespace game {
class TimeCounterContext;
}

// How many of each of its goods a generated order asks for.
namespace game::OrderGenerator {

/// A good that an order may ask for.
struct WeightedItem {
    const cfg::RequestOrderData* Item = nullptr;
    /// The experience that one unit is worth; above 0.
    int Value = 0;
    float Weight = 1;
    int Count = 1;
    /// No more than these may be asked for.
    int MostCount = std::numeric_limits<int>::max();

    const std::string& Id() const;
    /// How long it takes to make so many, less the stock that `context` has not counted on yet.
    float SecondsFor(int count, TimeCounterContext* context) const;
};
using WeightedItems = std::vector<WeightedItem>;

bool ComesFromFactory(std::string_view itemId);
int ValueOf(const WeightedItems& goods);

/// Adds unit after unit, by weight, while the order stays within `experience`, each good within `timeBudget` seconds,
/// and all of it fits into the storage. Gives the seconds of the slowest good, or 0 where the settings ignore time.
float FillToExp(WeightedItems& goods, float experience, float timeBudget);
/// Shares `experience` out at random, then shifts it to one good until the order's time lies between the two. That
/// may bring the other counts down to 0, and may not succeed. Gives the seconds of all goods together.
float FillToExpTimeCapped(WeightedItems& goods, float experience, float minTime, float capTime);

}  // namespace game::OrderGenerator
