#pragma once

#include <string>
#include <string_view>

#include "game/player/state/Records.h"

namespace game {

BOOST_DEFINE_ENUM_CLASS(SourceType, Farm, Pasture, Factory, None);

/// Where and how fast one item is made.
struct ItemProductionInfo {
    /// The ids of the buildings that make it.
    IdSet SourceProduction;
    std::string SourceRecipe;
    game::SourceType SourceType = game::SourceType::None;
    /// The seconds for one unit when all cells or animals of a building work side by side.
    float CachedTime = -1;
};

}  // namespace game
