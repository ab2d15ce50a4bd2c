/*
 * Leads the player through sowing and harvesting the first field. `LeadInField` wraps each step's
 * function, so that it runs only with the field's window on top and otherwise sends the player
 * back to the field. Sowing and harvesting each switch the window's panel to what they need, then
 * offer a drag over the cells that still have work. They end when the field view reports no such
 * cell any more.
 */
#include "game/guidance/lessons/Steps/Field.h"

#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/farm/SceneManager.h"
#include "game/guidance/lessons/Steps/Farm.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/player/state/ProductionStates.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/field/FieldView.h"
#include "game/production/field/UIWindowField.h"
#include "game/production/models/FarmField.h"
#include "game/production/recipes/FarmMixRecipeSlot.h"
#include "game/production/recipes/ProductionInfoPopup.h"
#include "game/production/recipes/ProductionRecipePanel.h"
#include "game/production/units/UIDropCollector.h"

namespace game {

namespace {

constexpr std::string_view WheatRecipe = "Recipe_Wheat";

/// The selected one first: seeds have to begin there.
std::vector<Node*> CellsToSweep(bool (FarmFieldCellState::*hasWork)() const) {
    // `hasWork` is the state's test that picks the cells. If A, B and C pass it and B is selected,
    // the order is B, A, C; without a selected cell among them, the field's order stays.
    const FieldView& field = *GetFieldView();
    std::vector<Node*> cells;
    for (const FarmFieldCellView* cell : field.FieldCells()) {
        if ((cell->State().*hasWork)())
            cells.insert(cell == field.SelectedCell() ? cells.begin() : cells.end(), cell->GetNode());
    }
    return cells;
}

void RipenCrops(FarmField& field) {
    // A growing cell's timer is completed before `Harvest` is called on it. `Harvest` is called on
    // each cell, whether it was growing or not.
    for (int cell = 0; cell < field.CellsCount(); ++cell) {
        if (field.Cell(cell).IsGrowing())
            field.Cell(cell).ProductionTimer.ForceComplete();
        field.Harvest(cell);
    }
}

}  // namespace

FieldView* GetFieldView() {
    return dynamic_cast<FieldView*>(SceneManager::instance->GetObjectViewByDataId("Field"));
}

void OpenField(LessonScript& script, NextMove::BubbleName bubble) {
    OpenBuilding(script, GetFieldView, bubble, [] { return UIManager::instance->IsTopWindow<UIWindowField>(); });
}

void LeadInField(LessonScript& script, std::function<NextMove(UIWindowField&)> next, StepCondition isDone) {
    // `next` is captured by copy, because the script calls it after this function has returned. A
    // different window on top makes the cast null, which counts as the field's window being
    // closed.
    const auto openFirst = [next] {
        auto* window = dynamic_cast<UIWindowField*>(UIManager::instance->TopWindow());
        return window ? next(*window) : NextMove::Tap(GetFieldView());
    };
    Lead(script, openFirst, std::move(isDone));
}

void SowAllCells(LessonScript& script, int bubble) {
    const auto next = [bubble](UIWindowField& window) {
        // An open worker panel is left to the player: no move is given until it closes.
        if (window.WorkerPanelOpened())
            return NextMove{};
        // Passing true brings the seeds up. The check keeps the panel from being updated again for
        // each move once they show.
        if (window.Context() != UIWindowField::ContextState::ShowRecipes)
            window.UpdateDropPanel(true);
        const ProductionRecipePanel& seeds = *window.RecipePanel();
        // The popup, opened by a tap on the seed, sows through its own button, so it goes before
        // the sweep.
        if (seeds.IsFullPopupActive())
            return NextMove::Tap(seeds.RecipePopup()->StartRecipeButton());
        const FarmMixRecipeSlot& wheat = *seeds.GetFirstSlot(WheatRecipe);
        return NextMove{.Target = wheat.Icon().GetNode(),
                        .Bubble = bubble,
                        .Icon = GetIconPath(wheat.Data()),
                        .Over = CellsToSweep(&FarmFieldCellState::IsReadyToSeed),
                        .Also = {wheat.Button()->GetNode()}};
    };
    LeadInField(script, next, [] { return !GetFieldView()->GetFreeSlot(); });
}

void HarvestAllCells(LessonScript& script, int bubble) {
    // The mirror of sowing: false brings up the basket, which is dragged over the cells ready to
    // collect.
    const auto next = [bubble](UIWindowField& window) {
        if (window.Context() != UIWindowField::ContextState::ShowCollect)
            window.UpdateDropPanel(false);
        const UIDropCollector& basket = *window.DropCollector();
        return NextMove{basket.GetNode(), bubble, basket.Icon()->Picture(),
                        CellsToSweep(&FarmFieldCellState::IsReadyCollect)};
    };
    // Both are done before the lead starts: the storage must take the whole harvest, and the crops
    // must be ripe to be swept.
    script.Do([&lesson = script.Lesson] {
        TakeAllIn(lesson);
        RipenCrops(GetFieldView()->Field());
    });
    LeadInField(script, next, [] { return !GetFieldView()->GetCellToCollect(); });
}

}  // namespace game
