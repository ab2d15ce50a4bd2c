#include "game/start/GameRunner.h"

#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "game/configuration/DB.h"
#include "game/core/AssetBundleLoader.h"
#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/core/utils/TagLogger.h"
#include "game/player/PlayerState.h"
#include "game/start/Managers.h"

namespace game {
namespace {

bool isRestartAsked = false;

PlayerState LoadState() {
    NotYet("player: load the saved game");
    return PlayerState::NewGame();
}

}  // namespace

/// One run of the game, from its start to the next restart.
class GameRunner::Session {
public:
    ~Session() {
        // The scene goes first: its last hooks may still ask the managers.
        Scene::UnloadAll();
        Object::DestroyReleased();
        _managers.reset();
        Scene::UnloadAll();  // whatever the last hooks and the managers' tear-down have made
        Object::DestroyReleased();
        Sound::StopAll();
        TimeUtils::Reset();
        AssetBundleLoader::CloseBundles();
    }

    void Start() {
        DB::Load();
        _state = LoadState();
        _managers.emplace().Initialize(_state);
        Scene::Load("MainScene");
        EventAggregator::instance->HandleSceneLoad();
        _managers->HandleSceneObjectsLoad();
        SoundEngine::PlayMusic("MainTheme");
        EventAggregator::instance->HandleGameLoad();
        EventAggregator::instance->HandlePlayerControlReceived();
    }

private:
    PlayerState _state;
    std::optional<Managers> _managers;
};

GameRunner::GameRunner(Application& application) : _application(application), _session(std::make_unique<Session>()) {
    _session->Start();
    TagLogger::Settings();  // read now, so that a fault in them shows at the start
    application.OnPause.Add(this, &GameRunner::HandlePause);
    application.BetweenFrames = [this] { RestartIfAsked(); };
}

GameRunner::~GameRunner() {
    _application.BetweenFrames = nullptr;
    if (EventAggregator::instance)
        EventAggregator::instance->HandleGameQuit();
}

void GameRunner::Restart() {
    isRestartAsked = true;
}

void GameRunner::HandlePause(bool isPaused) {
    Sound::SetPaused(isPaused);
    TimeUtils::SetLockTime(isPaused);
    if (isPaused)
        return EventAggregator::instance->HandleGamePaused();
    EventAggregator::instance->HandleGameResumed();
    EventAggregator::instance->HandleGameFocusChanged(true);
}

void GameRunner::RestartIfAsked() {
    if (!std::exchange(isRestartAsked, false))
        return;
    _session = std::make_unique<Session>();
    _session->Start();
}

}  // namespace game
