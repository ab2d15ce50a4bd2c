/*
 * Leads the player through a factory's window: opening the kitchen, queueing a recipe, speeding
 * production up and taking the product. The steps share `FactoryWindow`, asked anew for each move.
 * When it returns null, the move falls back to a tap on the kitchen, so closing the window can't
 * strand the lesson. The caller decides through `isDone` when each of the later steps ends.
 */
#include "game/guidance/lessons/Steps/Factory.h"

#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Production.h"
#include "game/farm/SceneManager.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/production/factory/FactoryTable.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/factory/FarmMixQueueSlot.h"
#include "game/production/factory/UIWindowMix.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/recipes/FarmMixRecipeSlot.h"
#include "game/production/recipes/ProductionInfoPopup.h"
#include "game/production/recipes/ProductionRecipePanel.h"

namespace game {
FactoryView* Kitchen::View() {
    // The cast also gives null if the object with this id is of another class.
    return dynamic_cast<FactoryView*>(SceneManager::instance->GetObjectViewByDataId(FactoryDataId));
}

Ref<UIWindowMix> FactoryWindow() {
    return UIManager::instance->IsTopWindow<UIWindowMix>() ? UIManager::instance->GetTop<UIWindowMix>() : nullptr;
}

void OpenKitchen(LessonScript& script, NextMove::BubbleName bubble) {
    OpenBuilding(script, Kitchen::View, bubble, FactoryWindow);
}

void QueueRecipe(LessonScript& script, std::string_view recipeId, NextMove::BubbleName onDrag,
                 NextMove::BubbleName onStartButton, StepCondition isDone) {
    const auto next = [=] {
        const UIWindowMix* window = FactoryWindow();
        if (!window)
            return NextMove::Tap(Kitchen::View());
        FarmMixRecipeSlot* card = window->RecipePanel()->GetFirstSlot(recipeId);
        // Without a card or a free place in the queue there is no move, and the player waits until
        // a place is free.
        const FarmMixQueueSlotItem* place = card ? window->GetSlot()->FirstFreePlace() : nullptr;
        if (!place)
            return NextMove{};
        // This runs for each move, but adds only what is short: if 3 are needed and 1 is there, it
        // puts in 2, and the next time nothing.
        GiveWhatIsMissing(card->Data().Content);
        // A tap on the card may have opened the popup. Then its start button takes over from the
        // drag.
        if (window->RecipePanel()->IsFullPopupActive())
            return NextMove::Tap(window->RecipePanel()->RecipePopup()->StartRecipeButton(), onStartButton);
        // The card's button stays touchable beside the drag, or the way through the popup would be
        // shut.
        return NextMove{.Target = card->Icon().GetNode(),
                        .Bubble = onDrag,
                        .Icon = GetIconPath(card->Data()),
                        .Over = {place->GetNode()},
                        .Also = {card->Button()->GetNode(), window->GetSlot()->GetNode()}};
    };
    Lead(script, next, isDone);
}

void SpeedUpFactory(LessonScript& script, NextMove::BubbleName bubble, StepCondition isDone) {
    const auto next = [=] {
        const UIWindowMix* window = FactoryWindow();
        return window ? NextMove::Tap(window->GetSlot()->ButtonConfirmSpeedup(), bubble)
                      : NextMove::Tap(Kitchen::View());
    };
    Lead(script, next, isDone);
}

void TakeProduct(LessonScript& script, NextMove::BubbleName bubble, StepCondition isDone) {
    const auto next = [=] {
        const UIWindowMix* window = FactoryWindow();
        return window ? NextMove::Tap(window->GetSlot()->Table().FirstStorage(), bubble)
                      : NextMove::Tap(Kitchen::View());
    };
    // Must be queued ahead of the lead, so that a full storage can't refuse the product when it is
    // tapped.
    script.Do([&lesson = script.Lesson] { TakeAllIn(lesson); });
    Lead(script, next, isDone);
}

}  // namespace game
