#pragma once

#include "engine/core/Event.h"
#include "game/farm/models/SceneObjectBase.h"

namespace game {

struct BlockerState;
struct HeroTaskState;

/// A bush, a stone or a tree in the way. A hero clears it over time, and it goes once its reward is handed out.
class FarmBlocker : public SceneObjectBase {
public:
    Event<> OnCleared;

    game::BlockerState& BlockerState() const;

    /// Gives the task for the hero's queue.
    HeroTaskState StartTask(FarmCharacter* character);
    void Done(FarmCharacter* character, bool fromSpeedUp, int timeRemain);
    /// Takes it off the farm.
    void Complete();
};

}  // namespace game
