#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/interface/ItemAmount.h"

namespace game {

struct RecipeContent {
    const cfg::Recipe* Recipe = nullptr;
    std::vector<ItemAmount> Ingredients;
    /// None once the player may use it.
    std::optional<int> LockedUntilLevel;
};

struct FactoryWorkerContent {
    std::string Portrait, NameTerm;
    const cfg::WorkerSkill* Skill = nullptr;
    int SkillLevel = 0;
};

struct FactoryTaskContent {
    ItemAmount Product;
    float SecondsLeft = 0;
    /// From 0 to 1.
    float Progress = 0;
    int SpeedupPrice = 0;
};

/// What the factory window shows.
struct FactoryContent {
    const cfg::SceneObject* Factory = nullptr;
    std::optional<FactoryWorkerContent> Worker;
    std::optional<FactoryTaskContent> Task;
    /// One for each waiting place; a free place has no item.
    std::vector<ItemAmount> Queue;
    /// None when no further place is for sale.
    std::optional<int> NextPlaceCost;
    std::vector<ItemAmount> FinishedProducts;
    std::vector<RecipeContent> Recipes;
};

}  // namespace game
