#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/player/ItemPileState.h"

namespace game {

struct BlockerState;
struct HeroTaskState;
enum class JobRewardResult;

/// A bush, a stone or a tree in the way. A hero clears it over time, and it goes once its reward is handed out.
class FarmBlocker : public SceneObjectBase {
public:
    /// Raised just before the blocker leaves the farm.
    Event<> OnCleared;

    game::BlockerState& BlockerState() const;
    std::vector<ItemPileState> Reward() const;

    /// Begins the work, and gives the task for the hero's queue.
    HeroTaskState StartTask(FarmCharacter* character);
    /// Ends the work. `timeRemain` is the number of seconds that a speed-up has saved.
    void Done(FarmCharacter* character, bool fromSpeedUp, int timeRemain);
    /// Ends the work of a hero who is at it, for gems.
    bool TrySpeedUp(FarmCharacter& character);
    /// Hands out the reward, and takes the blocker off the farm. After a speed-up, a full storage is no obstacle.
    JobRewardResult TryCollect(bool fromSpeedUp);
    /// Takes the blocker off the farm.
    void Complete();
};

}  // namespace game
