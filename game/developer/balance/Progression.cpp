/*
 * Works out from which level each good can be made, and answers questions about levels from that.
 * The constructor's steps build on each other: buildings are collected, then the goods they make,
 * then levels are lowered until all ingredients are accounted for, and last the goods are sorted.
 * Conditions are tried later, when first asked about, by walking the imagined farm through all
 * levels and keeping the answers.
 */
#include "game/developer/balance/Progression.h"

#include <algorithm>

#include "game/configuration/Evolution.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"

namespace game {

// The pointers lead into the quest itself, so they hold only as long as it does. Empty rewards are
// left out.
std::vector<const cfg::ItemPile*> RewardsOf(const cfg::Quest& quest) {
    std::vector<const cfg::ItemPile*> rewards;
    for (const auto* reward : {&quest.Reward1, &quest.Reward2, &quest.Reward3}) {
        if (*reward)
            rewards.push_back(&**reward);
    }
    return rewards;
}

Progression::Progression(const DB& configuration) : _configuration(configuration), _farm(configuration) {
    _farm.Answer("level", [this](const std::string&) { return _farmLevel; });
    _farm.Answer("have_building", [this](const std::string& id) {
        const cfg::SceneObject* building = _configuration.GameData.FindSceneObject(id);
        return building && LevelOf(*building) <= _farmLevel;
    });
    CollectBuildings();
    for (const cfg::SceneObject* building : _buildings)
        CollectGoods(*building);
    FollowIngredients();
    // Within a level the quickest comes first, which makes `Find` prefer it from here on. Goods at
    // `Never` go to the end.
    std::ranges::stable_sort(_goods, {}, [](const Good& good) { return std::pair(good.Level, good.Seconds); });
}

void Progression::CollectBuildings() {
    for (const cfg::ShopItem& card : _configuration.GameData.GetShopItems()) {
        if (card.SceneObject)
            _sold.push_back(&GetEndChildResult(*card.SceneObject));
    }
    // `_sold` stays a list of its own because `CopiesAt` applies the shop's level steps to these
    // buildings alone.
    _buildings = _sold;

    const ScenesRegistry& registry = _configuration.Scenes;
    if (const SceneData* farm = registry.Scenes.Find(registry.DefaultScene)) {
        for (const StartSceneObject& object : farm->StartObjects) {
            const cfg::SceneObject* building = &_configuration.GameData.GetSceneObject(object.SceneObject);
            // Copies are counted before the check for duplicates: three equal fields on the new
            // farm count as 3 but are listed once, so their goods aren't collected three times.
            ++_startCopies[building];
            if (std::ranges::count(_buildings, building) == 0)
                _buildings.push_back(building);
        }
    }
}

void Progression::CollectGoods(const cfg::SceneObject& building) {
    const int built = LevelOf(building);
    const auto add = [&](const cfg::Recipe& recipe, int atOnce) {
        // `Ingredients` only views the recipe's own list, so the documents must outlive the goods.
        _goods.push_back({.Item = recipe.Result,
                          .Building = &building,
                          .Ingredients = recipe.Content,
                          .Seconds = static_cast<double>(recipe.MinimalProductionTime),
                          .AtOnce = atOnce,
                          .OfferedAtLevel = std::max(built, recipe.RequiredLevelToUnlock),
                          .Level = Never});
    };

    if (const cfg::FactoryData* factory = building.FactoryData) {
        for (const auto& recipe : factory->Recipes)
            add(*recipe, 1);
    }
    if (const cfg::FieldData* field = building.FieldData) {
        for (const auto& recipe : field->Recipes)
            add(*recipe, static_cast<int>(field->FieldCells.size()));
    }
    if (const cfg::PastureData* pasture = building.PastureData) {
        _goods.push_back({.Item = pasture->ProducedItem,
                          .Building = &building,
                          .Ingredients = {},
                          .Seconds = pasture->DropDelay.count(),
                          .AtOnce = pasture->MaxAnimals,
                          .OfferedAtLevel = built,
                          .Level = Never});
    }
}

// Levels begin at `Never` and only ever fall. Goods that need each other stay at `Never`.
void Progression::FollowIngredients() {
    // `std::exchange` resets the flag as each pass begins, so passes go on until one changes
    // nothing. This way the order of the goods doesn't matter: a good listed before its ingredient
    // gets its level in a later pass.
    for (bool changed = true; std::exchange(changed, false);) {
        for (Good& good : _goods) {
            int level = good.OfferedAtLevel;
            double waiting = 0;
            for (const cfg::ItemPile& ingredient : good.Ingredients) {
                level = std::max(level, LevelOf(*ingredient.Item));
                if (const Good* source = Find(*ingredient.Item)) {
                    // The first round is already in `SecondsFromScratch`. For 7 pieces from 3
                    // cells, 6 / 3 = 2 further rounds follow. The longest wait counts, not the
                    // sum.
                    const int furtherRounds = (ingredient.Count - 1) / std::max(source->AtOnce, 1);
                    waiting = std::max(waiting, source->SecondsFromScratch + furtherRounds * source->Seconds);
                }
            }
            // An ingredient at `Never` makes `level` equal to `Never`, which is not below the
            // starting value, so the good stays out of reach.
            if (level < good.Level) {
                good.Level = level;
                good.SecondsFromScratch = waiting + good.Seconds;
                changed = true;
            }
        }
    }
}

int Progression::TopLevel() const {
    return game::TopLevel(_configuration.GameData);
}

float Progression::OrderSize(int level) const {
    // From the top level on, the last row is used. A row with 120 experience and 10 requests gives
    // orders of 12 stars, which `CoinsOfOrder` turns into 36 coins.
    const cfg::Level& row = _configuration.GameData.GetLevels()[std::min(level, TopLevel() - 1)];
    return static_cast<float>(row.Experience) / static_cast<float>(std::max(row.RequestsOnLevel, 1));
}

float Progression::CoinsOfOrder(int level) const {
    constexpr float CoinsAStar = 3;
    return CoinsAStar * OrderSize(level);
}

const Good* Progression::Find(const cfg::Item& item) const {
    const Good* earliest = nullptr;
    for (const Good& good : _goods) {
        if (good.Item == &item && (!earliest || good.Level < earliest->Level))
            earliest = &good;
    }
    return earliest;
}

int Progression::CopiesAt(const cfg::SceneObject& building, int level) const {
    const auto start = _startCopies.find(&building);
    int copies = start != _startCopies.end() ? start->second : 0;
    if (std::ranges::count(_sold, &building) > 0) {
        // A step's count is a total that includes the copies from the start, hence the maximum and
        // not a sum. With 2 at the start and steps of 3 at level 3 and 5 at level 6, level 4 has
        // 3.
        for (const cfg::LevelLock& step : building.LevelRequirements) {
            if (step.Level <= level)
                copies = std::max(copies, step.Count);
        }
    }
    return copies;
}

int Progression::LevelOf(const cfg::Item& item) const {
    if (item.Type == cfg::ItemType::Currency)
        return 1;
    const Good* good = Find(item);
    return good ? good->Level : Never;
}

int Progression::LevelOf(const cfg::SceneObject& building) const {
    for (int level = 1; level <= TopLevel(); ++level) {
        if (CopiesAt(building, level) > 0)
            return level;
    }
    return Never;
}

bool Progression::MayHold(std::string_view condition, int level) const {
    auto known = _conditions.find(condition);
    if (known == _conditions.end()) {
        // One place more than there are levels, so that a level is its own index; place 0 stays
        // unused.
        known = _conditions.emplace(condition, TopLevel() + 1).first;
        // The member itself is the loop's counter because the farm's answers read it while the
        // condition is evaluated.
        for (_farmLevel = 1; _farmLevel <= TopLevel(); ++_farmLevel)
            known->second[_farmLevel] = _farm.Holds(condition);
    }
    // Levels outside the table, `Never` among them, take the answer of the nearest one inside.
    return known->second[std::clamp(level, 1, TopLevel())];
}

int Progression::LevelOfCondition(std::string_view condition) const {
    for (int level = 1; level <= TopLevel(); ++level) {
        if (MayHold(condition, level))
            return level;
    }
    return Never;
}

}  // namespace game
