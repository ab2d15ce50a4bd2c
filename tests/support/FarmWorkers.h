#pragma once

#include <string>
#include <vector>

#include "game/core/EventPayloads.h"
#include "game/people/workers/FarmWorker.h"

/// Staffs and inspects the farm, for table tests and scenarios alike.
namespace tests {

/// Adds a worker for free. He has no house where no bed is free.
game::FarmWorker& AddWorker(const std::string& skill = "Farmer", int level = 0, const std::string& perk = "");
/// Puts a worker into the first slot of an object that employs workers, and gives him back.
game::FarmWorker& Assign(game::FarmWorker& worker, game::SceneObjectBase& building);
void Free(game::FarmWorker& worker);

/// A line for each thing in which workers, buildings, their points, houses and the save differ.
std::vector<std::string> WorkerDisagreements();

}  // namespace tests
