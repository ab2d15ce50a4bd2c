/*
 * Finds the city level that a rating reaches, and its icon. Initialize collects pointers to the
 * configuration's levels in order; the lookups walk that list, so they need Initialize to have
 * run.
 */
#include "game/economy/CityLevelManager.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Levels.h"
#include "game/economy/InventoryManager.h"

namespace game {

void CityLevelManager::Initialize(PlayerState& /*state*/) {
    for (const cfg::CityRatingLevel& level : DB::instance->GameData.GetCityRatingLevels())
        _levelingData.push_back(&level);
    // GetLevelByAmount stops at the first level that asks too much, so the ratings asked must rise
    // along with the level numbers.
    std::ranges::stable_sort(_levelingData, {}, &cfg::CityRatingLevel::Level);
}

const cfg::CityRatingLevel* CityLevelManager::GetCurrentLevel() const {
    return GetLevelByAmount(InventoryManager::instance->Count(InventoryManager::CityRating()));
}

const cfg::CityRatingLevel* CityLevelManager::GetLevelByAmount(int amount) const {
    // With levels at ratings 0, 10 and 30, an amount of 20 passes the second, stops at the third
    // and returns the second.
    const cfg::CityRatingLevel* reached = _levelingData.empty() ? nullptr : _levelingData.front();
    for (const cfg::CityRatingLevel* level : _levelingData) {
        if (level->CityRating > amount)
            break;
        reached = level;
    }
    return reached;
}

std::string CityLevelManager::GetIconPathByAmount(int amount) const {
    const cfg::CityRatingLevel* level = GetLevelByAmount(amount);
    // Without any levels, a fixed icon name stands in.
    return "Sprites/" + (level ? level->Icon : "city_rating_0") + ".png";
}

}  // namespace game
