#include <algorithm>
#include <set>

#include "engine/core/Errors.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/scene/TileGrid.h"
#include "game/farm/scene/ZonesManager.h"
#include "game/start/migrations/Migrations.h"

namespace game {
namespace {

constexpr std::string_view AbandonedBuildings[] = {
    "Mine_abandoned",     "Firestation_abandoned", "Petsshop_abandoned", "Gasstation_abandoned", "Carsaler_abandoned",
    "Pizzeria_abandoned", "Observarory_abandoned", "Bowling_abandoned",  "Musicshop_abandoned"};

/// The tiles that the object covers; none if the configuration has lost it.
Area SavedFootprint(const SceneObjectState& object) {
    const cfg::SceneObject* data = nullptr;
    return object.TryGetSceneObject(data) ? FootprintOf(*data, object.Position, object.CurrentRotation) : Area{};
}

void RemoveFirstOfKind(OldSave& save, std::string_view key) {
    const std::vector<SceneObjectState*> objects = save.Objects();
    if (const auto found = std::ranges::find(objects, key, &SceneObjectState::Key); found != objects.end())
        save.Scenes.RemoveSceneObject(save.SceneId, (*found)->Id);
}

std::set<Point> CacheLockedPoints(OldSave& save) {
    const std::vector<Point>& blocked = save.Scenes.Layout(save.SceneId).LockedTails;
    std::set<Point> locked(blocked.begin(), blocked.end());
    for (const SceneExpansionData* plot : save.Scenes.GetExpansions(save.SceneId, ExpansionStatus::Locked))
        std::ranges::copy(plot->Area.Tiles(), std::inserter(locked, locked.end()));
    return locked;
}

bool StandsOnAbandonedBuilding(const SceneObjectState& object, const SceneData& scene) {
    return std::ranges::any_of(scene.StartObjects, [&](const StartSceneObject& start) {
        return start.Id != object.Id && std::ranges::count(AbandonedBuildings, start.SceneObject) > 0 &&
               !FootprintOf(*start.SceneObjectData(), start.Position, RotationType::Left)
                    .Intersection(SavedFootprint(object))
                    .IsEmpty();
    });
}

/// A free place nearby, if there is any.
std::optional<Point> TryFindEmptyPlace(const SceneObjectState& object, const SceneData& scene,
                                       const std::set<Point>& taken) {
    constexpr int Range = 30;
    const cfg::SceneObject& data = *object.SceneObject();
    return FindOnRings(object.Position, Range, scene.TileSize, [&](Point place) {
        return std::ranges::all_of(FootprintOf(data, place, object.CurrentRotation).Tiles(), [&](Point tile) {
            return ZonesManager::Allows(scene, tile, data) && !taken.contains(tile);
        });
    });
}

}  // namespace

void MigrationV00579(OldSave& save) {
    RemoveFirstOfKind(save, "GasStationAbandoned_1");

    const SceneData& scene = save.Scenes.Layout(save.SceneId);
    std::set<Point> taken = CacheLockedPoints(save);
    const auto take = [&](const SceneObjectState& object) {
        std::ranges::copy(SavedFootprint(object).Tiles(), std::inserter(taken, taken.end()));
    };
    std::vector<SceneObjectState*> objectsToMove;
    for (SceneObjectState* object : save.Objects()) {
        if (StandsOnAbandonedBuilding(*object, scene))
            objectsToMove.push_back(object);
        else
            take(*object);
    }
    for (SceneObjectState* object : objectsToMove) {
        if (const std::optional<Point> place = TryFindEmptyPlace(*object, scene, taken))
            save.Scenes.MoveSceneObject(save.SceneId, object->Id, *place);
        take(*object);
    }
}

void MigrationV00593(OldSave& save) {
    bool hadAny = false;
    for (const SceneObjectState* object : save.Objects()) {
        if (object->Key.find("GasStationAbandoned_") != std::string::npos || object->Key == "gasstation") {
            save.Scenes.RemoveSceneObject(save.SceneId, object->Id);
            hadAny = true;
        }
    }
    if (hadAny)
        RemoveFirstOfKind(save, "GasStationAbandoned");
}

void MigrationV00602(OldSave& save) {
    std::set<const cfg::SceneObject*> unlocking;
    for (const SceneExpansionData* plot : save.Scenes.GetExpansions(save.SceneId, ExpansionStatus::Unlocked))
        unlocking.insert(plot->UnlockSceneObject());

    for (const SceneObjectState* object : save.Objects()) {
        const int id = save.Scenes.GetNextId(save.SceneId);
        const cfg::SceneObject* data = object->SceneObject();
        if (!data || !unlocking.contains(data))
            continue;
        if (!data->EvolutionObject)
            throw ContentError("'{}' unlocks a plot, but evolves into nothing", data->Id);
        save.Scenes.EvolveSceneObject(save.SceneId, id, data->EvolutionObject.Id, object->Position,
                                      object->CurrentRotation);
        save.Scenes.RemoveSceneObject(save.SceneId, object->Id);
    }
}

}  // namespace game
