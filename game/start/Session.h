#pragma once

#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"

namespace game {

/// One run of the game, from the first managers to the end of all that it has made. The loader takes the controller
/// through the milestones in between, with its waits; a test goes through the same ones at once, as far as it needs.
class Session {
public:
    Session();
    Session(const Session&) = delete;
    Session& operator=(const Session&) = delete;
    ~Session();

    /// Gives the controller a farm that is neither saved nor told to the server.
    PlayerState& Detach(PlayerState state);
    /// Loads the scene and passes all milestones up to the player's control. The managers must be initialised.
    void EnterAtOnce(std::string_view scene);

private:
    std::vector<Ref<IManager>> _firstManagers;
};

}  // namespace game
