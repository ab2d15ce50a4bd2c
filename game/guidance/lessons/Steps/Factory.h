// Steps that several lessons share: they lead through the window of a factory.

#pragma once

#include "game/guidance/lessons/Steps/Farm.h"

namespace game {

class FactoryView;
class UIWindowMix;

/// The farm's first factory, and what it makes first.
namespace Kitchen {
constexpr std::string_view FactoryDataId = "EggFabric";
constexpr std::string_view ProductId = "EggBoiled";
constexpr std::string_view RecipeId = "Recipe_EggBoiled";

/// The view of the kitchen. Null on a farm without one.
FactoryView* View();
}  // namespace Kitchen

/// The factory's window. Null unless it is on top.
Ref<UIWindowMix> FactoryWindow();

void OpenKitchen(LessonScript& script, NextMove::BubbleName bubble);

// These lead back to the kitchen whenever no factory's window is open.

/// Has the player drag a recipe into the queue, or tap it and its start button, again and again until `isDone`. Missing
/// ingredients are a gift.
void QueueRecipe(LessonScript& script, std::string_view recipeId, NextMove::BubbleName onDrag,
                 NextMove::BubbleName onStartButton, StepCondition isDone);
/// Has the player speed up what the factory is making. That goes straight into the storage.
void SpeedUpFactory(LessonScript& script, NextMove::BubbleName bubble, StepCondition isDone);
/// Has the player take the first product off the factory's table.
void TakeProduct(LessonScript& script, NextMove::BubbleName bubble, StepCondition isDone);

}  // namespace game
