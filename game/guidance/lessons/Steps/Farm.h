#pragma once

#include "game/guidance/lessons/Steps/Lead.h"

namespace game {

class SceneObjectView;

/// Unless `isOpen`: turns the camera to a building, and has the player tap it or its orb.
void OpenBuilding(LessonScript& script, std::function<SceneObjectView*()> building, NextMove::BubbleName bubble,
                  StepCondition isOpen);

}  // namespace game
