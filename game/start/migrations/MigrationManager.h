#pragma once

#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"

namespace game {

struct Migration;

/// Brings the save of an older game up to date, before any other manager reads it.
class MigrationManager : public BaseManager<MigrationManager> {
public:
    void Initialize(PlayerState& state) override;

    /// The steps that the state lacks and a game of that version has, in their order.
    static std::vector<const Migration*> StepsFor(const PlayerState& state, std::string_view gameVersion);
    /// Takes the state through them and stamps it with the version, by which an older game knows to leave it alone.
    /// Where a step fails, it throws a `SaveEngine::LoadError`, and the state is as it was.
    static void Migrate(PlayerState& state, std::string_view gameVersion);
};

}  // namespace game
