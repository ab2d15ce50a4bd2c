#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Brings the save of an older game up to date, before any other manager reads it.
class MigrationManager : public BaseManager<MigrationManager> {
public:
    void Initialize(PlayerState& /*state*/) override { NotYet("start: bring an older save up to date"); }
};

}  // namespace game
