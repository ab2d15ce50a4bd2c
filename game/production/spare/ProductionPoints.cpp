/*
 * Weighs an item by the tree of its ingredients and turns that weight into a production time. The
 * constructor expands the whole tree at once; the recursive methods then only walk it.
 */
#include "game/production/spare/ProductionPoints.h"

#include <algorithm>
#include <cmath>

#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/Workers.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/ProductionManager.h"

namespace game {

ProductionDataItem::ProductionDataItem(const cfg::Item& item)
    : Item(&item), Recipe(ProductionManager::FindRecipeFor(item.Id)) {
    if (!Recipe)
        return;
    // Each child expands its own recipe in turn, so no recipe may lead back to its own item, or
    // this would not end.
    for (const cfg::ItemPile& ingredient : Recipe->Content)
        Children.insert(Children.end(), ingredient.Count, ProductionDataItem(*ingredient.Item));
}

float ProductionDataItem::GetTotalProductionsPointsRecursive() const {
    // The item itself is one point: made of two units that have no recipe, it comes to 3.
    float points = 1;
    for (const ProductionDataItem& child : Children)
        points += child.GetTotalProductionsPointsRecursive();
    return points;
}

IdMap<int> ProductionDataItem::GetBaseResources(IdMap<int> resources) const {
    if (IsBaseResource())
        ++resources[Item->Id];
    for (const ProductionDataItem& child : Children)
        resources = child.GetBaseResources(std::move(resources));
    return resources;
}

int ProductionPointManager::GetProductionPointByLevel(const FarmWorker& worker) {
    return static_cast<int>(worker.Data().DefaultProductionPointsPerMinutes);
}

int ProductionPointManager::CalculateTime(float cost, int pointsPerMinute, int minimum) {
    // A cost of 3 at 2 points a minute takes 1.5 minutes, so 90 seconds, or 120 if that is the
    // minimum.
    const float minutes = cost / static_cast<float>(std::max(pointsPerMinute, 1));
    return std::max(static_cast<int>(std::lrint(minutes * 60)), minimum);
}

int ProductionPointManager::CalculateTime(const cfg::Recipe& recipe, int pointsPerMinute, int minimum) {
    const float cost = ProductionDataItem(*recipe.Result).GetTotalProductionsPointsRecursive();
    return CalculateTime(cost, pointsPerMinute, minimum);
}

}  // namespace game
