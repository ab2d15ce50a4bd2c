/*
 * Takes a farm from loading to tear-down and guards when it is written. A state is set first, then
 * the managers are initialised on it, and the later milestones mostly pass the news on as events.
 * Saves come from the clock, purchases, level-ups and leaving, and all of them wait until the game
 * is loaded. A farm from the server takes the old one's place at once, but the managers keep the
 * old one until the restart.
 */
#include "game/player/GameController.h"

#include "engine/core/Errors.h"
#include "engine/scene/Scene.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/network/NetworkEngine.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"

namespace game {
namespace {

/// The first levels follow each other too quickly for a server copy of each.
constexpr int LastLevelWithoutSave = 3;
// In seconds, counted from the level-up event.
constexpr float SaveDelayAfterLevelUp = 2;

void UnloadScenes() {
    Scene::UnloadAll();
    Object::DestroyReleased();
}

}  // namespace

GameController::GameController() = default;
// Defined here because destroying the `unique_ptr` members needs the complete `PlayerState`.
GameController::~GameController() = default;

void GameController::SetState(std::string_view stateFromServer, bool forceFromServer) {
    SetState(SaveEngine::Load(stateFromServer, forceFromServer));
}

void GameController::SetState(game::PlayerState state) {
    PlayerState = std::make_unique<game::PlayerState>(std::move(state));
    // A stamp from the future is pulled back to the present: 1000 becomes 900 if the clock says
    // 900.
    PlayerState->Meta.TimeStamp = std::min(PlayerState->Meta.TimeStamp, TimeUtils::CurrentUnixTime());
}

void GameController::Initialize() {
    _managers = CreateManagers();
    // Two full passes, so that in `PostInitialize` a manager can count on all others having been
    // initialised.
    for (IManager* manager : _managers)
        manager->Initialize(*PlayerState);
    for (IManager* manager : _managers)
        manager->PostInitialize();
}

void GameController::SceneLoaded() {
    if (!IsDetached) {
        NetworkEngine::StartPingingServer();
        EventAggregator::instance->OnSecondTick.Add(this, [](float) { NetworkEngine::Tick(); });
    }
    SubscribeSaveTriggers();
    EventAggregator::instance->HandleSceneLoad();
}

void GameController::SubscribeSaveTriggers() {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnMinuteTick.Add(this, [this](float) { SaveGame(false); });
    hub.OnBillingProcessCompleted.Add(this, [this](const std::string&, int) { SaveGame(false); });
    hub.OnLevelUp.Add(this, [this](int) {
        // Reaching level 3 sends nothing, reaching level 4 does.
        if (PlayerState->LevelManagerState.Level > LastLevelWithoutSave)
            TimeManager::instance->DelayedCall(this, SaveDelayAfterLevelUp, [this] { SaveGame(true); });
    });
}

void GameController::GameLoaded() {
    IsGameLoaded = true;
    EventAggregator::instance->HandleGameLoad();
}

void GameController::HandleSceneObjectsLoaded() {
    for (IManager* manager : _managers)
        manager->HandleSceneObjectsLoad();
}

void GameController::PlayerControlReceived() {
    PlayerControl = true;
    EventAggregator::instance->HandlePlayerControlReceived();
}

void GameController::Pause() {
    // A pause can come when there is no event hub; the save below has its own check.
    if (EventAggregator::instance)
        EventAggregator::instance->HandleGamePaused();
    SaveBeforeLeaving();
}

void GameController::Resume() {
    if (EventAggregator::instance)
        EventAggregator::instance->HandleGameResumed();
}

void GameController::TearDown() {
    SaveBeforeLeaving();
    IsGameLoaded = PlayerControl = false;

    // The scenes go first: their last hooks may still ask the managers.
    UnloadScenes();
    // The member is emptied before the first manager is torn down, so nothing reaches a half-ended
    // one through it.
    for (IManager* manager : std::exchange(_managers, {}))
        Guarded("Tearing down a manager", [manager] { manager->TearDown(); });
    UnloadScenes();  // whatever those hooks and the managers' tear-down have made
    // Only now is nobody left who points into the replaced farm.
    _replacedState.reset();
    _isRestartAsked = false;
}

void GameController::SaveBeforeLeaving() {
    SaveGame(false);
    // Even if another copy has just gone out: what came since would be missing on the player's other device.
    if (MaySave())
        Guarded("Sending the farm to the server", [] { SaveEngine::NetworkSaveProgress(nullptr, {}, {}); });
}

void GameController::SaveGame(bool saveToNetwork) {
    if (!MaySave())
        return;
    // Where the clock has been put back, the save keeps the time that the farm's own moments go by.
    PlayerState->Meta.TimeStamp = std::max(PlayerState->Meta.TimeStamp, TimeUtils::CurrentUnixTime());
    PlayerState->Meta.UserId = NetworkEngine::UserId();
    SaveEngine::SaveProgress(saveToNetwork);
}

bool GameController::LoadAndRestartGame(std::string_view state) {
    if (!SaveEngine::IsPlayable(state))
        return false;
    game::PlayerState farm = SaveEngine::LoadInPlaceOf(*PlayerState, state);
    // Only the first replaced farm is kept, as the managers point into that one. If a second farm
    // arrives before the restart, the one in between was never played on and is dropped by
    // `SetState`.
    if (!_replacedState)
        _replacedState = std::move(PlayerState);
    SetState(std::move(farm));
    SaveGame(false);
    NetworkEngine::ReportStateRequest();
    RestartGame();
    return true;
}

}  // namespace game
