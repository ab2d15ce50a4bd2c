#pragma once

#include "game/guidance/lessons/Steps/Lead.h"

namespace game {

class SceneObjectView;

/// Turns the camera to a building, and has the player tap it or its orb. If `isOpen` holds already, these steps are
/// skipped.
void OpenBuilding(LessonScript& script, std::function<SceneObjectView*()> building, NextMove::BubbleName bubble,
                  StepCondition isOpen);

}  // namespace game
