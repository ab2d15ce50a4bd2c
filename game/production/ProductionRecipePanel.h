#pragma once

#include <vector>

#include "game/interface/controls/lists/UIScrollRect.h"
#include "game/production/FarmMixRecipeSlot.h"

namespace game {

/// The row of recipes at the bottom of a production window.
class ProductionRecipePanel : public UIBase {
public:
    /// Back at the row's start, with nothing selected.
    void SetContent(const std::vector<RecipeContent>& recipes);

private:
    void HandleUnlockedRecipeClick(FarmMixRecipeSlot* slot);

    Ref<UIScrollRect> _scrollRect;
    Ref<Node> _recipeItemsParent;
    Ref<FarmMixRecipeSlot> _recipePrefab;
    Ref<FarmMixRecipeSlot> _selected;

    BOOST_DESCRIBE_CLASS(ProductionRecipePanel, (UIBase), (), (), (_scrollRect, _recipeItemsParent, _recipePrefab))
};

}  // namespace game
