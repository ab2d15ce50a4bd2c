/*
 * Copies what the configuration says of a pasture's animal and builds template paths and skin
 * names from its id.
 */
#include "game/production/models/AnimalDataContainer.h"

#include "engine/core/Strings.h"
#include "game/configuration/documents/Production.h"

namespace game {

AnimalDataContainer::AnimalDataContainer(const cfg::PastureData& pasture)
    : Id(pasture.AnimalId),
      DropDelay(static_cast<float>(pasture.DropDelay.count())),
      FoodItem(pasture.AnimalFood),
      HaveSeveralView(pasture.HaveSeveralView),
      AnimalName(pasture.AnimalName),
      AnimalDescription(pasture.AnimalDescription),
      ProductionItem(pasture.ProducedItem) {}

std::string AnimalDataContainer::GetPrefab(int index) const {
    // For the id Cow and index 2 the path ends in Cow_2; without several views it ends in Cow for
    // any index.
    return "Prefabs/Items/Animal/" + Id + (HaveSeveralView ? "_" + std::to_string(index) : "");
}

// Cow gives cow_01.
std::string AnimalDataContainer::DefaultSkin() const {
    return engine::ToLower(Id) + "_01";
}

}  // namespace game
