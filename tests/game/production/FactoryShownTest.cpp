#include <gtest/gtest.h>

#include "game/configuration/documents/Production.h"
#include "game/production/recipes/ProductionRecipePanel.h"

namespace game {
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
    for (const auto& [level, wanted] : {std::pair{1, "ba"}, {2, "bac"}, {4, "baced"}, {9, "bacedf"}}) {
        std::string row;
        for (const cfg::Recipe* recipe : ProductionRecipePanel::RecipesToShow(all, level))
            row += recipe->Id;
        EXPECT_EQ(row, wanted) << "at level " << level;
    }
}

}  // namespace
}  // namespace game
