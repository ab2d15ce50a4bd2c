/*
 * Checks what the player sees of production: which recipes a panel's row offers and in what order,
 * and whether the mill's sails follow the state of its model. The first test needs no farm. The
 * second shows one and compares the sails' rotation between frames after each change of worker or
 * task.
 */
#include <gtest/gtest.h>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/recipes/ProductionRecipePanel.h"
#include "tests/support/FarmObjects.h"
#include "tests/support/FarmWorkers.h"
#include "tests/support/ShownFarm.h"

namespace tests {
namespace {

TEST(RecipeRow, ShowsWhatIsUnlockedAndWhatComesNext) {
    const std::pair<const char*, int> listed[] = {{"e", 5}, {"b", 2}, {"c", 3}, {"a", 2}, {"d", 5}, {"f", 9}};
    cfg::Recipe recipes[std::size(listed)];
    std::vector<const cfg::Recipe*> all;
    for (const auto& [id, level] : listed) {
        cfg::Recipe& recipe = recipes[all.size()];
        recipe.Id = id;
        recipe.RequiredLevelToUnlock = level;
        all.push_back(&recipe);
    }
    // Recipes of equal level keep their listed order, so b stands before a and e before d. At
    // level 4 the row has b, a and c, then both recipes of level 5, the next level to come; f at
    // level 9 is left out.
    for (const auto& [level, wanted] : {std::pair{1, "ba"}, {2, "bac"}, {4, "baced"}, {9, "bacedf"}}) {
        std::string row;
        for (const cfg::Recipe* recipe : ProductionRecipePanel::RecipesToShow(all, level))
            row += recipe->Id;
        EXPECT_EQ(row, wanted) << "at level " << level;
    }
}

TEST(FactoryView, SailsTurnOnlyWhileSomebodyGrinds) {
    ShownFarm farm;
    farm.State.LevelManagerState.Level = 2;
    auto& mill = dynamic_cast<FarmFactory&>(PutOnFarm("Windmill"));
    // Two frames let the last change reach the view. After that, any difference in rotation over
    // five frames counts as turning.
    const auto turns = [sails = mill.View()->FindRecursive("Sails")] {
        RunFrames(2);
        const Quat before = sails->LocalRotation();
        RunFrames(5);
        return sails->LocalRotation() != before;
    };

    FarmWorker& miller = Assign(AddWorker(), mill);
    EXPECT_FALSE(turns());
    InventoryManager::instance->Put("Wheat", 2);
    ASSERT_EQ(mill.TryQueue(DB::instance->GameData.GetRecipe("Recipe_Flour")), ProductionResult::Done);
    EXPECT_TRUE(turns());
    Free(miller);
    EXPECT_FALSE(turns());
}

}  // namespace
}  // namespace tests
