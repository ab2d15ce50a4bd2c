#pragma once

#include <vector>

#include "game/configuration/Catalogue.h"
#include "game/player/state/Records.h"

// A measure of work for weighing goods against each other. No timer follows it: all run on their recipe's own time.

namespace game {

class FarmWorker;

/// An item with all that goes into it. Each unit in that tree is one production point.
struct ProductionDataItem {
    explicit ProductionDataItem(const cfg::Item& item);

    const cfg::Item* Item;
    /// None for what no recipe makes.
    const cfg::Recipe* Recipe;
    /// One for each unit of each ingredient.
    std::vector<ProductionDataItem> Children;

    bool IsBaseResource() const { return Children.empty(); }
    float GetTotalProductionsPointsRecursive() const;
    /// What the tree's leaves are, added to `resources`.
    IdMap<int> GetBaseResources(IdMap<int> resources = {}) const;
};

namespace ProductionPointManager {

/// A minute. Neither his level nor tools change them.
int GetProductionPointByLevel(const FarmWorker& worker);
/// Whole seconds, and at least `minimum`. Fewer than one point a minute count as one.
int CalculateTime(float cost, int pointsPerMinute, int minimum);
int CalculateTime(const cfg::Recipe& recipe, int pointsPerMinute, int minimum);

}  // namespace ProductionPointManager
}  // namespace game
