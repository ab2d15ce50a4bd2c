#pragma once

#include <vector>

#include "game/core/BaseManager.h"

namespace game {

/// All managers of one run of the game, for as long as this lives. Every pass goes through them in the same order.
class Managers {
public:
    /// Creates those that don't exist yet.
    Managers();
    Managers(const Managers&) = delete;
    Managers& operator=(const Managers&) = delete;
    /// Tears them down.
    ~Managers();

    /// `Initialize` on all, then `PostInitialize` on all. They keep pointers into `state`: it must outlive them.
    void Initialize(PlayerState& state);
    void HandleSceneObjectsLoad();

private:
    std::vector<IManager*> _managers;
};

}  // namespace game
