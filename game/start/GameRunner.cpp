#include "game/start/GameRunner.h"

#include "engine/sound/Sound.h"
#include "game/configuration/DB.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/core/utils/TagLogger.h"
#include "game/network/NetworkEngine.h"
#include "game/player/GameController.h"
#include "game/start/Session.h"

namespace game {

class GameRunner::Run {
public:
    void Start() {
        DB::Load();
        NetworkEngine::LoadNetworkSettings();
        NetworkEngine::StartAuthSequence();
        GameController::Instance->SetState("", false);
        GameController::Instance->Initialize();
        _session.EnterAtOnce("MainScene");
        SoundEngine::PlayMusic("MainTheme");
    }

private:
    Session _session;
};

GameRunner::GameRunner(Application& application) : _application(application), _run(std::make_unique<Run>()) {
    _run->Start();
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
    GameController::Instance->RestartGame();
}

void GameRunner::HandlePause(bool isPaused) {
    Sound::SetPaused(isPaused);
    TimeUtils::SetLockTime(isPaused);
    if (isPaused)
        return GameController::Instance->Pause();
    GameController::Instance->Resume();
    EventAggregator::instance->HandleGameFocusChanged(true);
}

void GameRunner::RestartIfAsked() {
    if (!GameController::Instance->TakeRestartRequest())
        return;
    _run.reset();
    _run = std::make_unique<Run>();
    _run->Start();
}

}  // namespace game
