// The pieces of the lessons that lead through a factory's window.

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

/// None on a farm without it.
FactoryView* View();
}  // namespace Kitchen

/// None unless it is the top window.
UIWindowMix* FactoryWindow();

void OpenKitchen(LessonScript& script, NextMove::BubbleName bubble);

// These lead back to the kitchen whenever no factory's window is open.

/// Has the player drag a recipe into the queue, or tap it and its start button, again and again until `isDone`. Missing
/// ingredients are a gift.
void QueueRecipe(LessonScript& script, std::string_view recipeId, NextMove::BubbleName onDrag,
                 NextMove::BubbleName onStartButton, StepCondition isDone);
/// What is sped up goes straight into the storage.
void SpeedUpFactory(LessonScript& script, NextMove::BubbleName bubble, StepCondition isDone);
/// The first on the table.
void TakeProduct(LessonScript& script, NextMove::BubbleName bubble, StepCondition isDone);

}  // namespace game
