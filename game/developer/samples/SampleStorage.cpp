/*
 * Joins an item of the configuration with a wanted count and the count that a fixed, made-up
 * storage holds.
 */
#include <map>

#include "game/configuration/DB.h"
#include "game/developer/samples/Samples.h"

namespace game::Samples {

ItemAmount Amount(std::string_view itemId, int count) {
    static const std::map<std::string_view, int> storage = {
        {"Bread", 4},  {"Egg", 9},    {"Milk", 5},  {"Flour", 7},     {"Butter", 3},
        {"Tomato", 1}, {"Cheese", 2}, {"Corn", 12}, {"Blueberry", 6}, {"Wheat", 14},
    };
    const auto held = storage.find(itemId);
    // Bread with a count of 2 gives 2 wanted and 4 held; Pizza, which the table lacks, gives 0
    // held.
    return {&DB::instance->GameData.GetItem(itemId), count, held == storage.end() ? 0 : held->second};
}

}  // namespace game::Samples
