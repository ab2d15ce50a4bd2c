/*
 * Builds the state with which a new player begins. `LoadDefault` constructs an empty state and
 * lets `PutStartValues` copy the start settings into its parts. The configuration must be loaded
 * by then.
 */
#include "game/player/PlayerState.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Levels.h"

namespace game {

PlayerState::PlayerState() = default;
PlayerState::PlayerState(PlayerState&&) = default;
PlayerState& PlayerState::operator=(PlayerState&&) = default;
PlayerState::~PlayerState() = default;

PlayerState PlayerState::LoadDefault() {
    PlayerState state;
    PutStartValues(state);
    return state;
}

void PlayerState::PutStartValues(PlayerState& state) {
    const cfg::StartSettings& start = DB::StartSettings();
    state.CameraState = {start.CameraPosition->X, start.CameraPosition->Y, start.CameraPosition->Z,
                         start.CameraZoomFactor};
    // A later pile of the same item replaces the count of an earlier one, it isn't added.
    for (const cfg::ItemPile& pile : start.Inventory)
        state.InventoryState.Inventory[pile.Item.Id] = pile.Count;
    state.BuildingsState = {.CommunalCapacity = start.StartingCommunalCapacity, .CommunalCount = start.CommunalCount};
    for (const auto& hero : start.StartingHeroes)
        state.SceneCharactersState.AvailableHeroes[hero.Id] = hero->Chibi.Id;

    // A new player needs none of the land that was given to those who began on an older map.
    const ScenesRegistry& scenes = DB::instance->Scenes;
    // The last entry's version counts as the newest. Without a default scene or such entries, the
    // version keeps its initial value.
    if (const SceneData* scene = scenes.Scenes.Find(scenes.DefaultScene);
        scene && !scene->UnlockExpansionsByVersion.empty())
        state.ScenesState.ExpansionsVersion = scene->UnlockExpansionsByVersion.back().first;

    // This pointer is null until the game's start sets it, so that must happen before the first
    // new state is made.
    AddFirstWorker(state.WorkerState);
}

}  // namespace game
