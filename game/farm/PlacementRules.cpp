// What placing, building and moving take for granted in the content.

#include "engine/scene/Template.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/scene/ZonesManager.h"

namespace game {
namespace {

// Checks the content for mistakes that the farm would not notice while it runs. One rule compares
// objects that replace each other, as evolution stages or as preview and sold object; the other
// goes through the scenes and their start objects. Width, height and zone bits must each be equal,
// so a 2x3 object does not match a 3x2 one.
bool TakesTheSameGround(const cfg::SceneObject& one, const cfg::SceneObject& other) {
    return one.Size->Width == other.Size->Width && one.Size->Height == other.Size->Height &&
           one.Zones.Bits == other.Zones.Bits;
}

// Nobody asks again whether the place is free when one object takes the place of another.
const ContentRule stagesFitTheirPlace([](ContentChecker& check) {
    for (const cfg::SceneObject& object : check.Documents().GetSceneObjects()) {
        // `SceneManager::SceneObjectEvolved` puts the next stage at the old position and rotation
        // without testing the ground. The last stage has no successor and is passed over.
        if (object.EvolutionObject)
            check.Expect(TakesTheSameGround(object, *object.EvolutionObject), {object, "EvolutionObject"},
                         "needs the same Size and Zones");
    }
    for (const cfg::ShopItem& item : check.Documents().GetShopItems()) {
        if (!item.SceneObject || !item.PreviewSceneObject)
            continue;
        check.Expect(TakesTheSameGround(*item.SceneObject, *item.PreviewSceneObject), {item, "PreviewSceneObject"},
                     "needs the Size and Zones of what is sold");
        check.Expect(item.SceneObject->Zones.Bits != 0, {item, "SceneObject"}, "has no Zones, so it can stand nowhere");
    }
});

const ContentRule scenesCanBeShown([](ContentChecker& check) {
    for (const auto& [name, scene] : check.Configuration().Scenes.Scenes) {
        const std::string place = fmt::format("{}: scene '{}'", ScenesRegistry::Path, name);
        // The same path that `SceneManager::LoadScene` builds from the scene's name, so the two
        // must change together.
        check.Need<Template>(place, "Scenes/" + name + ".prefab");
        for (const StartSceneObject& object : scene.StartObjects) {
            const cfg::SceneObject& data = check.Documents().GetSceneObject(object.SceneObject);
            // An object that cannot be moved is never picked up, so it may stand outside its
            // zones.
            if (!data.CanMove)
                continue;
            const auto isAllowed = [&](Point tile) { return ZonesManager::Allows(scene, tile, data); };
            // Start objects are measured as facing `Left`. Tiles beyond `AnyMap` are cut off and
            // not tested.
            const Area footprint = FootprintOf(data, object.Position, RotationType::Left).Intersection(AnyMap);
            check.Expect(std::ranges::all_of(footprint.Tiles(), isAllowed),
                         fmt::format("{}, start object {}", place, object.Id),
                         "stands outside its Zones, so it could not be put back once it is picked up");
        }
    }
});

}  // namespace
}  // namespace game
