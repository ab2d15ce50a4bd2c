/*
 * Turns the scenery of a level's template into the plain data that the rules work on: heights are
 * dropped, and each obstacle below the root becomes a circle on the ground.
 */
#include "game/fair/tractor/TractorField.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"

namespace game::tractor {

COMPONENT(TractorObstacle)
COMPONENT(TractorField)

Level TractorField::ReadLevel() const {
    Level level;
    level.Size = _size;
    level.TractorSpawn = {FromAbove(_tractorSpawnPosition->Position()), FromAbove(_tractorSpawnPosition->Forward())};
    level.ItemSpawnPositions = _itemSpawnPositions;
    for (const TractorObstacle* obstacle : GetNode()->GetAllBelow<TractorObstacle>())
        level.Obstacles.push_back({FromAbove(obstacle->GetNode()->Position()), obstacle->Radius});
    return level;
}

}  // namespace game::tractor
