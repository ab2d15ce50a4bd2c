/*
 * Builds made-up factories and shows them in the mix window, one devkey for each. IdleFactory
 * takes a building's recipes and slot count from the configuration and leaves it without work.
 * BusyBakery starts from that and adds a worker, a running task, a queue, finished products and
 * locked recipes. Open hands either one to the window.
 */
#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/developer/samples/Samples.h"
#include "game/interface/UIManager.h"
#include "game/production/FactoryContent.h"
#include "game/production/UIWindowMix.h"

namespace game::Samples {
namespace {

FactoryContent IdleFactory(std::string_view id) {
    const cfg::SceneObject& building = DB::instance->GameData.GetSceneObject(id);
    // The content points to the configuration's building and recipes and does not own them.
    FactoryContent factory{.Factory = &building, .NextPlaceCost = 5};
    // Gives the queue as many empty places as the building starts with.
    factory.Queue.resize(building.FactoryData->StartingSlotCount);
    for (const cfg::Recipe* recipe : building.FactoryData->Recipes) {
        RecipeContent& shown = factory.Recipes.emplace_back(recipe);
        // Joins the needed count with what the sample storage holds: 2 of Milk become 2 needed and
        // 5 held.
        for (const cfg::ItemPile& ingredient : recipe->Content)
            shown.Ingredients.push_back(Amount(ingredient.Item.Id, ingredient.Count));
    }
    return factory;
}

FactoryContent BusyBakery() {
    const GameData& data = DB::instance->GameData;
    FactoryContent bakery = IdleFactory("Bakery");
    bakery.Worker = {"emoji/1f468-1f3fc-200d-1f373", "Names_Otto", &data.GetWorkerSkill("Baker"), 4};
    bakery.Task = {.Product = Amount("Bread", 2), .SecondsLeft = 260, .Progress = 0.58f, .SpeedupPrice = 4};
    // Replaces the queue that IdleFactory sized: three products wait and two places are empty,
    // whatever the building's starting count is.
    bakery.Queue = {Amount("Croissant"), Amount("Croissant"), Amount("Cookies"), {}, {}};
    bakery.NextPlaceCost = 12;
    bakery.FinishedProducts = {Amount("Bread"), Amount("Bread"), Amount("Croissant"), Amount("Pie")};
    for (const std::string_view locked : {"Recipe_Cake", "Recipe_Pudding"})
        bakery.Recipes.push_back({.Recipe = &data.GetRecipe(locked), .LockedUntilLevel = 18});
    return bakery;
}

void Open(const FactoryContent& factory) {
    // Without a window there is nothing to fill, and the content is dropped.
    if (const Ref<UIWindowMix> window = UIManager::instance->EnqueueWindow<UIWindowMix>())
        window->SetContent(factory);
}

const Devkey busy("Samples", "Busy factory", [] { Open(BusyBakery()); });
const Devkey idle("Samples", "Idle factory", [] { Open(IdleFactory("Windmill")); });

}  // namespace
}  // namespace game::Samples
