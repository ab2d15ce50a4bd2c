/*
 * Fills a scrolling row with recipe slots, and keeps the slot that was clicked last marked and in
 * view.
 */
#include "game/production/ProductionRecipePanel.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/NotYet.h"
#include "game/interface/ShowCopies.h"

namespace game {

COMPONENT(ProductionRecipePanel)

void ProductionRecipePanel::SetContent(const std::vector<RecipeContent>& recipes) {
    for (FarmMixRecipeSlot* slot : ShowCopies(*_recipePrefab, *_recipeItemsParent, recipes)) {
        // Removing the handler before adding it keeps a slot that was already shown by an earlier
        // call from reporting one click twice.
        slot->OnChosen.RemoveAll(this);
        slot->OnChosen.Add(this, &ProductionRecipePanel::HandleUnlockedRecipeClick);
    }
    _scrollRect->SetScrolled(Vec2(0));
}

void ProductionRecipePanel::HandleUnlockedRecipeClick(FarmMixRecipeSlot* slot) {
    constexpr Vec2 RoomAround{40, 0};
    // Nothing is selected before the first click.
    if (_selected)
        _selected->SetSelected(false);
    _selected = slot;
    slot->SetSelected(true);
    _scrollRect->Focus(slot->GetNode(), RoomAround);
    NotYet("production: put a recipe into the queue");
}

}  // namespace game
