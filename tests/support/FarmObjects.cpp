/*
 * Places objects on the farm, fills it up and compares its several records of what stands where.
 * Placing asks the grid through a probe, an object model that is never added to the scene, and
 * then adds the real object under a new id. The comparison goes through the standing objects first
 * and notes their tiles, then holds the grid against these notes. All of it works on the current
 * scene of `SceneManager`, which must be loaded.
 */
#include "tests/support/FarmObjects.h"

#include "engine/scene/Node.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/scene/ScenesStateWrapper.h"
#include "game/farm/scene/TileGrid.h"
#include "game/farm/scene/ZonesManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/player/state/SceneStates.h"

namespace tests {

using namespace game;

namespace {

/// An object that stands nowhere, with which to ask the grid.
class Probe {
public:
    // The id -1 and the preview type keep the probe's state apart from that of real objects; the
    // state is owned here and the model is set up on it.
    explicit Probe(const cfg::SceneObject& data, RotationType rotation = RotationType::Left)
        : _state(SceneObjectState::CreateDefaultState(-1, data, {}, rotation, cfg::SceneObjectType::Preview)) {
        Model.Initialize(*_state, data);
    }

    SceneObjectBase Model;

private:
    Own<SceneObjectState> _state;
};

}  // namespace

SceneObjectBase& PutOnFarm(std::string_view dataId, std::optional<Point> position, RotationType rotation) {
    SceneManager& scene = *SceneManager::instance;
    const cfg::SceneObject& data = DB::instance->GameData.GetSceneObject(dataId);
    // What may not stand in the farm zone is given a place in the city.
    const cfg::SceneZone zone = data.Zones.Has(cfg::SceneZone::Farm) ? cfg::SceneZone::Farm : cfg::SceneZone::City;
    // A given position is tried with a search range of 0. Without one the search starts at the
    // tile of the zone's centre and may go as far as the scene's `SearchRange`.
    const std::optional<Point> place =
        scene.Grid().FindEmptyPlace(position.value_or(TileAt(ZonesManager::GetCenterZonePosition(zone))),
                                    Probe(data, rotation).Model, position ? 0 : scene.SearchRange);
    if (!place)
        throw std::runtime_error(fmt::format("there is no room for a {}", dataId));
    return scene.AddObject(scene.GetNextDynamicId(), data, *place, rotation);
}

void CrowdTheFarm(size_t objects) {
    SceneManager& scene = *SceneManager::instance;
    // Done before the tiles are gathered, so that they are judged with all plots open.
    for (const auto& [id, plot] : scene.CurrentSceneData().Expansions)
        ExpansionsManager::instance->UnlockExpansion(id, true);

    constexpr std::array kinds{"FlowerBed", "Haystack", "Lantern", "Scarecrow"};
    // The first kind is the measure for all four, so the others must fit wherever it does.
    const Probe small(DB::instance->GameData.GetSceneObject(kinds[0]));
    std::vector<Point> free;
    for (const auto& [name, zone] : scene.CurrentSceneData().Zones)
        std::ranges::copy_if(zone.Area.Tiles(), std::back_inserter(free),
                             [&](Point tile) { return scene.Grid().TileIsFree(tile, small.Model); });

    // The sizes are unsigned; `min` keeps the difference from wrapping, so a farm that already has
    // enough objects gets no more.
    const size_t missing = objects - std::min(objects, scene.SceneObjects().size());
    for (size_t index = 0; index < missing; ++index) {
        // Spreads the objects evenly over the free tiles: with 100 tiles and 10 missing objects,
        // index 3 takes tile 30. With fewer tiles than objects the index runs on one by one until
        // `at` throws.
        scene.AddObject(scene.GetNextDynamicId(), DB::instance->GameData.GetSceneObject(kinds[index % kinds.size()]),
                        free.at(index * std::max(free.size(), missing) / missing), RotationType::Left);
    }
}

std::vector<std::string> FarmDisagreements() {
    SceneManager& scene = *SceneManager::instance;
    std::vector<std::string> found;
    // Filled by the loop over the objects, and read at the end as the truth about which tiles are
    // taken.
    std::map<Point, const SceneObjectBase*> standing;
    const std::vector<SceneObjectState*> saved = scene.Difference().GetSceneObjects(scene.CurrentScene());

    for (const SceneObjectBase* object : scene.SceneObjects()) {
        const auto expect = [&](bool holds, std::string_view fault) {
            if (!holds)
                found.push_back(fmt::format("{} {} {}", object->DataId(), object->Id(), fault));
        };
        // Compared by address: the model must use the very state that is in the save, and that
        // state must be listed once.
        expect(std::ranges::count(saved, &object->State()) == 1, "is not in the save");
        // `emplace` fails for a tile that is already noted. The check stops there, so the object's
        // further tiles stay unnoted.
        expect(
            std::ranges::all_of(object->GetTiles(), [&](Point tile) { return standing.emplace(tile, object).second; }),
            "shares a tile with another object");
        const SceneObjectView* view = object->View();
        // An object being moved in the edit session has no settled place, so only the checks above
        // apply to it.
        if (view && view == scene.Edit().GetFlyingSceneObject())
            continue;
        expect(object->CurrentRotation() == object->SavedRotation(), "faces another way than is saved");
        // The grid may refuse the place of an object that cannot be moved, or of a starting one on
        // locked land, without this being a fault.
        expect(scene.Grid().CanPlace(object->Position(), *object) || !object->Data().CanMove ||
                   (object->State().Starting && object->IsOnLockedLand()),
               "stands where it may not");
        expect(!view || glm::distance(view->GetNode()->Position(), ToWorld(object->Position())) < 0.01f,
               "is shown at another place");
    }
    // Objects that failed to load are still in the save, so they are counted in with those that
    // stand.
    if (std::ssize(saved) != std::ssize(scene.SceneObjects()) + scene.SceneObjectsFailedToLoad())
        found.push_back(fmt::format("{} objects are saved, but {} stand", saved.size(), scene.SceneObjects().size()));

    const Probe small(DB::instance->GameData.GetSceneObject("FlowerBed"));
    for (const auto& [name, zone] : scene.CurrentSceneData().Zones) {
        for (const Point tile : zone.Area.Tiles()) {
            const Placement told = scene.Grid().JudgePlace(tile, small.Model);
            // A tile with an object must not be judged free, and one without must not be judged
            // taken; other verdicts pass, as ground can be barred for other reasons.
            if (told == (standing.contains(tile) ? Placement::Free : Placement::Taken))
                found.push_back(fmt::format("the grid is wrong about the tile {}, {}", tile.X, tile.Y));
        }
    }
    return found;
}

}  // namespace tests
