#pragma once

#include "game/core/BaseManager.h"

namespace game {

struct ActivityState;
struct InventoryItemsEvent;

/// Counts the player's launches, their days, and the gems that they spend.
class PlayerActivityManager : public BaseManager<PlayerActivityManager> {
public:
    void Initialize(PlayerState& state) override;

    int LaunchCounter() const;

private:
    void HandleInventoryItemsChange(const InventoryItemsEvent& change);

    ActivityState* _state = nullptr;
};

}  // namespace game
