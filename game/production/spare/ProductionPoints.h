// Not in use: every timer runs on its recipe's own time, and none on production points.
#pragma once

#include <vector>

#include "game/configuration/Catalogue.h"
#include "game/player/state/Records.h"

// Production points measure work, so that goods can be weighed against each other.

namespace game {

class FarmWorker;

/// An item with the tree of all that goes into it. Each unit in that tree is one production point.
struct ProductionDataItem {
    explicit ProductionDataItem(const cfg::Item& item);

    const cfg::Item* Item;
    /// The recipe that makes the item. Null for what no recipe makes.
    const cfg::Recipe* Recipe;
    /// One entry for each unit of each ingredient.
    std::vector<ProductionDataItem> Children;

    bool IsBaseResource() const { return Children.empty(); }
    float GetTotalProductionsPointsRecursive() const;
    /// Counts the tree's leaves, which no recipe makes, by item, and adds them to `resources`.
    IdMap<int> GetBaseResources(IdMap<int> resources = {}) const;
};

namespace ProductionPointManager {

/// The production points that the worker makes in a minute. Neither level nor tools change them.
int GetProductionPointByLevel(const FarmWorker& worker);
// These two answer in whole seconds, and never below `minimum`. A pace of fewer than one point a minute counts as one.
int CalculateTime(float cost, int pointsPerMinute, int minimum);
int CalculateTime(const cfg::Recipe& recipe, int pointsPerMinute, int minimum);

}  // namespace ProductionPointManager
}  // namespace game
