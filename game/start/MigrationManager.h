#pragma once

#include "game/core/BaseManager.h"

namespace game {

/// Brings the save of an older game up to date, before any other manager reads it.
class MigrationManager : public BaseManager<MigrationManager> {
public:
    /// Stamps the state with this game's version, by which an older game knows to leave it alone.
    void Initialize(PlayerState& state) override;
};

}  // namespace game
