#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

class MovableByGridComponentView;
class SceneObjectView;
class UIOrbEditModeArrow;

/// The player keeps a finger on an object of the farm. An arrow fills over the object, and then it lifts.
class LongPress : public Object {
public:
    explicit LongPress(SceneObjectView& view);
    void HideArrow();

    /// Lifts an object as at the end of such a press. A building that has several looks then offers them.
    static void PickUp(MovableByGridComponentView& movable);

private:
    void Hold(float deltaTime);
    void ShowArrow();
    bool IsArrowFull() const;
    void Lift();

    SceneObjectView& _view;
    float _heldSeconds = 0;
    float _pickDelay = 1;  // the time that the arrow takes to fill
    Ref<UIOrbEditModeArrow> _arrow;
};

}  // namespace game
