#include "game/start/GameRunner.h"

#include "engine/sound/Sound.h"
#include "game/configuration/DB.h"
#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/core/utils/TagLogger.h"
#include "game/player/PlayerState.h"
#include "game/start/Session.h"

namespace game {
namespace {

bool isRestartAsked = false;

PlayerState LoadState() {
    NotYet("player: load the saved game");
    return PlayerState::LoadDefault();
}

}  // namespace

/// The state, and the session that plays on it.
class GameRunner::Run {
public:
    void Start() {
        DB::Load();
        _state = LoadState();
        _session.StartManagers(_state);
        _session.EnterScene("MainScene");
        SoundEngine::PlayMusic("MainTheme");
        _session.GiveControl();
    }

private:
    PlayerState _state;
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
    _run = std::make_unique<Run>();
    _run->Start();
}

}  // namespace game
