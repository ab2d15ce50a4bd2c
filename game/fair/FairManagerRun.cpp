// The way from the schedule into a game and back: windows, the run, and its trips to the bank.

#include "engine/draw/visuals/Veils.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/documents/Fair.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/fair/FairManager.h"
#include "game/fair/minigame/MiniGameController.h"
#include "game/fair/windows/UIWindowFair.h"
#include "game/fair/windows/UIWindowSchedule.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/overlays/ConnectionBlocker.h"
#include "game/player/state/FairState.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr float TuneFadeIn = 0.5f;

/// Out of sight, the farm goes on all the same.
void SetActiveMainGameCameras(bool isActive) {
    if (FarmCamera::Instance)
        FarmCamera::Instance->EngineCamera()->SetOn(isActive);
    // The base canvas and the backdrop below it go on and off together with the farm camera. Each
    // of the three is looked up on every call and skipped where it is absent.
    if (Canvas* canvas = UIManager::instance->BaseCanvas) {
        canvas->SetOn(isActive);
        if (auto* blur = canvas->GetNode()->GetBelow<Backdrop>())
            blur->SetOn(isActive);
    }
}

int GemsHeld() {
    return InventoryManager::instance->Count(InventoryManager::HardCurrency());
}

}  // namespace

void FairManager::OpenSchedule() {
    const Ref window = UIManager::instance->EnqueueWindow<UIWindowSchedule>(PrevWindow::Fair);
    if (!window)
        return;
    window->RefreshContent();
    // The conditions are tested when the window activates, not when it is queued, since lessons
    // may have started or ended in between. The lesson needs a day with one particular game, so a
    // day that offers `All` never queues it.
    window->OnActivated.AddOnce(this, [this] {
        TutorialManager& lessons = *TutorialManager::instance;
        if (_state->ScheduleTutorReady && _currentDay->Minigame != AllGames && !lessons.IsActiveAny() &&
            lessons.SequenceIsCompleted(Lessons::FairStart) && !lessons.SequenceIsCompleted(Lessons::FairSchedule))
            lessons.AddToQueue(Lessons::FairSchedule);
    });
}

bool FairManager::TryGoToGame(std::string_view name) {
    if (TrySelectGame(name)) {
        OpenGameWindow(false);
        return true;
    }
    // A name that no game has gets false without any message. For a known game the shortage is
    // shown first, and the bank follows only if the price is in coins or gems; a price in any
    // other item ends with the message.
    if (const cfg::FairGames* game = FindGame(name)) {
        const bool isSoft = game->Price->Item == &InventoryManager::SoftCurrency();
        UIHelper::ShowNotEnoughResourcesUI();
        if (isSoft || game->Price->Item == &InventoryManager::HardCurrency())
            UIHelper::ShowBank(isSoft, false, true, true, {}, PrevWindow::Fair);
    }
    return false;
}

void FairManager::OpenGameWindow(bool updateProgress, std::optional<int> reward) {
    // A copy is needed because RefreshServerTime may replace `_currentGameId`, and the comparison
    // below must still know the earlier game.
    const std::string played = _currentGameId;
    RefreshServerTime();
    // After midnight it may be another game's ladder.
    updateProgress &= _currentGameId == played;
    // The kind of token returned here is dropped. The animation below gets only the `reward` that
    // the caller passed in.
    CheckReward();
    const Ref window = UIManager::instance->EnqueueWindow<UIWindowFair>(PrevWindow::Fair);
    if (!window)
        return;
    window->RefreshContent();
    if (updateProgress)
        window->StartProgressAnimation(reward);
}

void FairManager::Start() {
    const cfg::Item& ticket = InventoryManager::FairTicket();
    // Take stands last, so tickets leave the inventory only when no run exists and the current id
    // names a game. A failed Take ends the start with nothing launched.
    if (IsPlaying() || !FindGame(_currentGameId) || !InventoryManager::instance->Take(ticket, GamePrice()))
        return;
    RunMinigame();
    AnalyticsManager::instance->SpendCurrency(ticket.Id, CurrencySource::Minigame, _currentGameId, GamePrice());
}

/// The first three games have members of their own in the save. All others are counted among what games save by name.
GameCounters FairManager::CountersOf(const std::string& game) const {
    if (game == TractorMiniGameName)
        return {_state->AllLaunchesTractor, _state->DayLaunchesTractor, _state->PlayOnsTractor};
    if (game == Merge2048MiniGameName)
        return {_state->AllLaunches2048, _state->DayLaunches2048, _state->PlayOns2048};
    if (game == SliceMiniGameName)
        return {_state->AllLaunchesSlice, _state->DayLaunchesSlice, _state->PlayOnsSlice};
    IdMap<int>& data = *_gamesData;
    // The keys are the game's name plus a suffix, such as `Foo_PlayOns` for a game `Foo`. All
    // three references are bound in a row, so a later lookup that adds an entry must not move the
    // earlier ones.
    return {data[game + "_AllLaunches"], data[game + "_DayLaunches"], data[game + "_PlayOns"]};
}

void FairManager::RunMinigame() {
    const GameCounters counters = CountersOf(_currentGameId);
    _currentPlayOns = 0;
    _hardHandedIn = GemsHeld();
    // Both start counts are handed over as they were before this run, so the very first start
    // passes 0. GameStartsDay comes from the count shared by all games, while the game's own day
    // count is raised separately below.
    const InputData input{.PlayerLevel = LevelManager::instance->CurrentLevel(),
                          .GameStartsOveral = counters.AllLaunches++,
                          .GameStartsDay = _state->DayLaunches++,
                          .Resources = {_hardHandedIn}};
    ++counters.DayLaunches;

    _run = Make<MiniGameController>(_currentGameId);
    FarmCamera::Lock(_run.Get());
    // The handlers are attached before StartMiniGame, so that a load or failure reported during
    // that call is heard.
    _run->OnLoad.Add(this, &FairManager::OnMiniGameLoaded);
    _run->OnFailed.Add(this, &FairManager::OnMiniGameFailed);
    _run->OnShopRequest.Add(this, &FairManager::OnShopRequest);
    _run->StartMiniGame(input, {this, [this](const ResultData& result) { OnMiniGameComplete(result); }});

    EventAggregator::instance->HandleMiniGameStart(_currentGameId, this);
    TutorialManager::instance->TryStartWorkerLevelUpTutorial();
}

// The farm is hidden only once the game has loaded. That is why OnMiniGameFailed restores neither
// cameras nor music.
void FairManager::OnMiniGameLoaded() {
    SetActiveMainGameCameras(false);
    _farmMusic = SoundEngine::CurrentMusic();
    SoundEngine::PlayMusic("FairTheme", 0, TuneFadeIn);
}

void FairManager::OnMiniGameFailed() {
    // Dropping the run first makes IsPlaying false before HandleActivityEnd reaches its listeners.
    // The tickets taken in Start are then given back.
    _run.Reset();
    InventoryManager::instance->Put(InventoryManager::FairTicket(), GamePrice());
    UIHelper::Refuse("Fair_cannot_start");
    // No game was completed, but whoever waits for a free screen must hear of the end.
    EventAggregator::instance->HandleActivityEnd();
}

void FairManager::OnPlayOn() {
    // This count covers the present run and is zeroed by RunMinigame; the one below belongs to the
    // game and outlasts the run.
    ++_currentPlayOns;
    ++CountersOf(_currentGameId).PlayOns;
}

void FairManager::OnShopRequest(int hardValue) {
    // The gems spent so far are taken before the bank opens, so the balance there matches what the
    // game has left.
    PayForPlayOns(hardValue);
    SetActiveMainGameCameras(true);
    UIHelper::ShowBank(false, false, false, false, {}, PrevWindow::Fair);
    StartRoutine(_run.Get(), ResumeAfterTheBank());
}

/// The bank may fail to open, at once or after its connection check: the game goes on whenever nothing of it is left.
Routine FairManager::ResumeAfterTheBank() {
    const Ref checking = FindAnywhere<ConnectionBlocker>(Search::All);
    co_await Until([&] { return !UIManager::NeedWaitForOverlay() && !(checking && checking->IsUp()); });
    ResumeMiniGame();
}

void FairManager::ResumeMiniGame() {
    SetActiveMainGameCameras(false);
    // The bank may have changed the balance, so the baseline for the next PayForPlayOns is read
    // anew and the game continues with that same number.
    _hardHandedIn = GemsHeld();
    _run->ResumeMiniGame(_hardHandedIn);
}

void FairManager::OnMiniGameComplete(const ResultData& result) {
    // Kept for the closing event, because OpenGameWindow may switch `_currentGameId` to a new
    // day's game.
    const std::string played = _currentGameId;
    _run.Reset();
    SetActiveMainGameCameras(true);
    SoundEngine::PlayMusic(_farmMusic, 0, TuneFadeIn);

    PayForPlayOns(result.Resources.HardAmount);
    // GiveReward runs as an argument, hence before OpenGameWindow refreshes the day, so the score
    // is paid while the played game is still current.
    OpenGameWindow(true, GiveReward(result));
    EventAggregator::instance->HandleMiniGameComplete(played, this, result.PlayerScore);
}

/// Only what the game has spent: gems that came meanwhile, by mail or from a late purchase, stay.
void FairManager::PayForPlayOns(int hardLeft) {
    // With 100 handed in, 40 more arriving by mail and 70 left in the game, 30 are taken and 110
    // of 140 remain. The exchange makes 70 the new baseline, so a second call doesn't charge those
    // 30 again. The cap keeps Take within what is held, and a negative difference takes nothing.
    const int spent = std::min(std::exchange(_hardHandedIn, hardLeft) - hardLeft, GemsHeld());
    if (spent > 0)
        InventoryManager::instance->Take(InventoryManager::HardCurrency(), spent);
}

}  // namespace game
