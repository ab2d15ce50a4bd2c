#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/farm/models/SceneObjectBase.h"

/// Furnishes and inspects the farm, for table tests and scenarios alike.
namespace tests {

/// Puts an object down for free. Without a `position` it gets the free place
/// nearest to the build spot of its zone. Throws where it may not stand.
game::SceneObjectBase& PutOnFarm(std::string_view dataId, std::optional<game::Point> position = {},
                                 game::RotationType rotation = game::RotationType::Left);

/// Opens all plots, and fills the free ground with small decorations until the farm has so many objects.
void CrowdTheFarm(size_t objects);

/// A line for each thing in which save, models, views and grid differ, or two objects share a tile.
std::vector<std::string> FarmDisagreements();

}  // namespace tests
