#pragma once

#include "game/guidance/lessons/Steps/Lead.h"

namespace game {

/// From the journal's button until the player has pressed "show me" on the first quest. Nothing, if there is no quest.
/// For the rest of the lesson, its hand stands in for that button's pointer.
void FindFirstQuest(LessonScript& script, NextMove::BubbleName openBubble, NextMove::BubbleName findBubble,
                    StepAction onOpened);
/// Presents a quest that is completed, if there is one, until its window is closed. By itself it would wait for the
/// lessons' end.
void TakeQuestReward(LessonScript& script);

}  // namespace game
