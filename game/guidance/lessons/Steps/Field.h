#pragma once

#include "game/guidance/lessons/Steps/Lead.h"

namespace game {

class FieldView;
class UIWindowField;

/// The farm's first field. Null on a farm without fields.
FieldView* GetFieldView();

// The steps below are about the farm's first field.

/// Has the player open the window of the field, unless it is open.
void OpenField(LessonScript& script, NextMove::BubbleName bubble);
/// Leads the player as `Lead` does. Whenever the field's window is closed, the next move is a tap on the field.
void LeadInField(LessonScript& script, std::function<NextMove(UIWindowField&)> next, StepCondition isDone);
/// Has the player sow, until wheat grows in every cell: by a sweep, or one by one from the seed's popup.
void SowAllCells(LessonScript& script, int bubble);
/// Ripens whatever grows, and has it swept into the basket.
void HarvestAllCells(LessonScript& script, int bubble);

}  // namespace game
