#pragma once

#include "game/player/CameraState.h"
#include "game/player/state/EconomyStates.h"
#include "game/player/state/FairState.h"
#include "game/player/state/HeroStates.h"
#include "game/player/state/LeaderboardState.h"
#include "game/player/state/MailStates.h"
#include "game/player/state/OrderStates.h"
#include "game/player/state/ProductionStates.h"
#include "game/player/state/ProfileStates.h"
#include "game/player/state/QuestStates.h"
#include "game/player/state/SceneStates.h"
#include "game/player/state/StoreStates.h"
#include "game/player/state/StoryStates.h"
#include "game/player/state/TutorialStates.h"
#include "game/player/state/WorkerStates.h"

namespace game {

/// The whole saved game. Each manager changes its own part in place, and none saves anything itself.
/// Only those who hand out the parts need this header; all others include their part's.
struct PlayerState {
    /// The farm with which a new player begins.
    static PlayerState LoadDefault();
    /// Writes what the start settings say into a state that was just constructed.
    static void PutStartValues(PlayerState& state);
    /// Gives a new farm its worker. The game's start hands it in, as the state doesn't know how workers are made.
    static inline void (*AddFirstWorker)(WorkerManagerState& workers) = nullptr;

    MetaInfoState Meta;
    game::ActivityState ActivityState;
    game::BillingState BillingState;
    game::CameraState CameraState;
    game::SceneCharactersState SceneCharactersState;
    game::GameQuestsState GameQuestsState;
    game::GameSettingsState GameSettingsState;
    game::InventoryState InventoryState;
    game::LevelManagerState LevelManagerState;
    game::ProductionState ProductionState;
    game::QteState QteState;
    RequestManagerState requestManagerState;
    TruckManagerState SalesTruckState;
    game::ScenesState ScenesState;
    game::ShopState ShopState;
    game::TutorialHintsState TutorialHintsState;
    game::TutorialState TutorialState;
    game::UnlockState UnlockState;
    WorkerManagerState WorkerState;
    game::ProfilePortraitState ProfilePortraitState;
    game::BuildingsState BuildingsState;
    game::SkinState SkinState;
    game::AdState AdState;
    game::RateState RateState;
    game::BubblePoolState BubblePoolState;
    game::HeroTaskManagerState HeroTaskManagerState;
    game::FairState FairState;
    game::DirectorEventManagerState DirectorEventManagerState;
    game::SubscriptionsState SubscriptionsState;
    game::MailState MailState;
    RewardManagerState RewardState;
    game::NarrativeState NarrativeState;
    game::LeaderboardState LeaderboardState;

    // These four are not inline: each is long, and would be compiled again in every file that holds a state.
    PlayerState();
    PlayerState(PlayerState&&);
    PlayerState& operator=(PlayerState&&);
    ~PlayerState();
};
BOOST_DESCRIBE_STRUCT(PlayerState, (),
                      (Meta, ActivityState, BillingState, CameraState, SceneCharactersState, GameQuestsState,
                       GameSettingsState, InventoryState, LevelManagerState, ProductionState, QteState,
                       requestManagerState, SalesTruckState, ScenesState, ShopState, TutorialHintsState, TutorialState,
                       UnlockState, WorkerState, ProfilePortraitState, BuildingsState, SkinState, AdState, RateState,
                       BubblePoolState, HeroTaskManagerState, FairState, DirectorEventManagerState, SubscriptionsState,
                       MailState, RewardState, NarrativeState, LeaderboardState))

}  // namespace game
