#pragma once

#include "game/guidance/lessons/Steps/Lead.h"

namespace game {

/// Leads from the journal's button until the player has pressed "show me" on the first quest. Without a quest, the
/// steps are skipped. For the rest of the lesson, the hand takes the place of the pointer that "show me" brings.
void FindFirstQuest(LessonScript& script, NextMove::BubbleName openBubble, NextMove::BubbleName findBubble,
                    StepAction onOpened);
/// Presents a completed quest, if there is one, and waits until its window is closed. By itself the quest would wait
/// for the end of the lessons.
void TakeQuestReward(LessonScript& script);

}  // namespace game
