#pragma once

#include "game/guidance/lessons/Steps/Lead.h"

namespace game {

class FieldView;
class UIWindowField;

/// The farm's first field, or none.
FieldView* GetFieldView();

// All of these are about that field.

/// Unless its window is open.
void OpenField(LessonScript& script, NextMove::BubbleName bubble);
/// As `Lead`, with a tap on the field first whenever its window is closed.
void LeadInField(LessonScript& script, std::function<NextMove(UIWindowField&)> next, StepCondition isDone);
/// Until wheat grows in every cell: by a sweep, or one by one from the seed's popup.
void SowAllCells(LessonScript& script, int bubble);
/// Ripens whatever grows, and has it swept into the basket.
void HarvestAllCells(LessonScript& script, int bubble);

}  // namespace game
