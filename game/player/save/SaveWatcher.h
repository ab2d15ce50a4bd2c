#pragma once

#include "game/core/BaseManager.h"

namespace game {

/// Tells the player of every trouble with the saves, one popup at a time, from the moment the farm can be played.
class SaveWatcher : public BaseManager<SaveWatcher> {
public:
    void PostInitialize() override;
    /// Waits until the last save is on the disk.
    void TearDown() override;

private:
    void TellNextTrouble();
};

}  // namespace game
