#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/farm/scene/ScenesStateWrapper.h"
#include "game/player/PlayerState.h"

// The steps by which an old save becomes one of today. They change the state alone: no manager has read it yet.
// A new one is a function here, and a line in the table of MigrationManager.cpp.

namespace game {

/// What the steps work on.
struct OldSave {
    explicit OldSave(PlayerState state);
    OldSave(const OldSave&) = delete;

    /// The objects of the current scene.
    std::vector<SceneObjectState*> Objects() { return Scenes.GetSceneObjects(SceneId); }

    PlayerState State;
    ScenesStateWrapper Scenes;
    const std::string SceneId;
    /// A new farm has taken the old one's place, and needs none of the later steps.
    bool HasStartedAnew = false;
};

struct Migration {
    std::string_view Name;
    /// The first version of the game whose saves don't need it.
    std::string_view Version;
    void (*Migrate)(OldSave& save);
};

// WorkerMigrations.cpp

/// One skill and a perk for each worker and candidate, counted products, and an empty academy.
void MigrationV00545(OldSave& save);
/// Buildings bring rating, and candidates ask for it.
void CityRatingMigration(OldSave& save);

// ProgressMigrations.cpp

/// A farm that is past its first lessons does without the first house; any other begins anew.
void MigrationV00562(OldSave& save);
/// Gives back what was paid for the town's constructions.
void MigrationV00568(OldSave& save);
/// Ends the story's progress with its first arc.
void NarrativeMigration(OldSave& save);

// LayoutMigrations.cpp

/// Moves whatever stands where the abandoned buildings have come to be.
void MigrationV00579(OldSave& save);
/// Removes the gas station.
void MigrationV00593(OldSave& save);
/// Evolves the buildings that unlock plots which the player owns.
void MigrationV00602(OldSave& save);

}  // namespace game
