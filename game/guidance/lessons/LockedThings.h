#pragma once

#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "game/Game.h"

namespace game {

/// Shows the player what a lesson has locked: buttons and cards turn grey, and whatever is tapped or dragged in vain
/// wobbles. Whoever keeps trying is told why.
class LockedThings {
public:
    /// Called in each frame in which the player is to do what the lesson says.
    void Update(float deltaTime);
    /// Gives all buttons their colours back.
    void Release();

private:
    void ShowLocks(float deltaTime);
    void AnswerTap();

    std::vector<Ref<CanvasGroup>> _greyed;
    /// The locked thing on which a finger has come down.
    Ref<const Component> _pressed;
    Vec2 _pressedAt{0};
    double _lastRefusal = -1000;
};

}  // namespace game
