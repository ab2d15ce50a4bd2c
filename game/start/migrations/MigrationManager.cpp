#include "game/start/migrations/MigrationManager.h"

#include <fmt/format.h>

#include "game/configuration/DB.h"
#include "game/core/GameVersion.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"
#include "game/start/migrations/Migrations.h"

namespace game {
namespace {

#define STEP(Version, Name) \
    { #Name, Version, Name }

// clang-format off
constexpr Migration Steps[] = {
    STEP("0.0.542", MigrationV00545),
    STEP("0.0.562", MigrationV00562),
    STEP("0.0.568", CityRatingMigration),
    STEP("0.0.568", MigrationV00568),
    STEP("0.0.574", NarrativeMigration),
    STEP("0.0.579", MigrationV00579),
    STEP("0.0.593", MigrationV00593),
    STEP("0.0.600", MigrationV00602),
};
// clang-format on

#undef STEP

/// Works on a copy: steps give refunds, so one that has run must never meet the same save again.
PlayerState Migrated(const PlayerState& old, const std::vector<const Migration*>& steps) {
    OldSave save(SaveFormat::FromBson(SaveFormat::ToBson(old)));
    for (const Migration* step : steps) {
        try {
            step->Migrate(save);
        } catch (const std::exception& error) {
            throw SaveEngine::LoadError("Save_cannot_migrate", fmt::format("{}: {}", step->Name, error.what()));
        }
        if (save.HasStartedAnew)
            break;
    }
    return std::move(save.State);
}

}  // namespace

OldSave::OldSave(PlayerState state)
    : State(std::move(state)),
      Scenes(State, DB::instance->Scenes),
      SceneId(State.ScenesState.CurrentScene.empty() ? DB::instance->Scenes.DefaultScene
                                                     : State.ScenesState.CurrentScene) {}

void MigrationManager::Initialize(PlayerState& state) {
    Migrate(state, GameVersion);
}

std::vector<const Migration*> MigrationManager::StepsFor(const PlayerState& state, std::string_view gameVersion) {
    const std::vector<int> stamp = NumbersOfVersion(state.Meta.BuildVersion);
    // Only the first layout is older than stamps; any other state without one is a new farm.
    if (stamp.empty() && state.Meta.Version != MetaVersion::V001)
        return {};
    std::vector<const Migration*> steps;
    for (const Migration& step : Steps) {
        if (const auto version = NumbersOfVersion(step.Version);
            stamp < version && version <= NumbersOfVersion(gameVersion))
            steps.push_back(&step);
    }
    return steps;
}

void MigrationManager::Migrate(PlayerState& state, std::string_view gameVersion) {
    if (NumbersOfVersion(state.Meta.BuildVersion) >= NumbersOfVersion(gameVersion))
        return;
    if (const std::vector<const Migration*> steps = StepsFor(state, gameVersion); !steps.empty())
        state = Migrated(state, steps);
    state.Meta.BuildVersion = gameVersion;
}

}  // namespace game
