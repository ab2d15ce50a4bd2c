#include "game/fair/FairManager.h"

#include <algorithm>

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Fair.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/DateUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/fair/FairGround.h"
#include "game/fair/FairRun.h"
#include "game/fair/windows/UIWindowFair.h"
#include "game/fair/windows/UIWindowSchedule.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

using std::chrono::days;
using std::chrono::sys_days;

constexpr int DaysAWeek = 7;

const cfg::FairSettings& SettingsOfTheFair() {
    return DB::instance->GameData.FairSettings();
}

/// The day of the week, from 0 for Monday.
int WeekdayOf(sys_days date) {
    return static_cast<int>(std::chrono::weekday(date).iso_encoding()) - 1;
}

int DayOfMonth(sys_days date) {
    return static_cast<int>(static_cast<unsigned>(std::chrono::year_month_day(date).day()));
}

/// The document of a weekday. Numbers beyond Sunday count on into the next week.
const cfg::FairDays& FairDay(int weekday) {
    const auto week = DB::instance->GameData.GetFairDays();
    const auto found = std::ranges::find(week, weekday % DaysAWeek, &cfg::FairDays::Num);
    if (found == week.end())
        throw ContentError("No FairDays has the Num {}", weekday % DaysAWeek);
    return *found;
}

/// Whether a reset day has ended since the last launch, however long ago that was.
bool IsResetDue(const FairState& state, sys_days today) {
    for (sys_days date = today - days(1); date >= today - days(DaysAWeek); date -= days(1)) {
        if (FairDay(WeekdayOf(date)).Reset)
            return true;
        if (DayOfMonth(date) == state.LastLaunchDay && WeekdayOf(date) == state.LastLaunchDayOfWeek)
            break;
    }
    return false;
}

sys_days NextResetDay(sys_days today) {
    sys_days date = today + days(1);
    while (date < today + days(DaysAWeek) && !FairDay(WeekdayOf(date)).Reset)
        date += days(1);
    return date;
}

bool OffersGame(const cfg::FairDays& day, std::string_view miniGame) {
    return day.Minigame == miniGame || day.Minigame == FairManager::AllGames;
}

// What the run that is on has cost, saved among what games save by name.

int& TicketsInPlay(IdMap<int>& gamesData) {
    return gamesData["TicketsInPlay"];
}

int& GemsInPlay(IdMap<int>& gamesData) {
    return gamesData["GemsInPlay"];
}

/// For a run that brings nothing.
void ReturnStakes(IdMap<int>& gamesData) {
    if (const int tickets = std::exchange(TicketsInPlay(gamesData), 0); tickets > 0)
        InventoryManager::instance->Put(InventoryManager::FairTicket(), tickets);
    if (const int gems = std::exchange(GemsInPlay(gamesData), 0); gems > 0)
        InventoryManager::instance->Put(InventoryManager::HardCurrency(), gems);
}

const LuaRegistrator fairFunctions([](Script& script) {
    script.Register("clearFairBoughtGames", [] { FairManager::instance->ClearBoughtGames(); });
});

}  // namespace

void FairManager::Initialize(PlayerState& state) {
    _state = &state.FairState;
    _gamesData = &state.UnlockState.MiniGamesData;
    UIManager::instance->AddActivity(Activity::MiniGame, this, [this] { return IsPlaying(); });
    EventAggregator::instance->OnHalfSecondTick.Add(this, [this] {
        if (GetServerDateTimer() >= _dayEnd)
            RefreshServerTime();
    });
    // The game was closed in the middle of a run, which has brought nothing then.
    ReturnStakes(*_gamesData);
    RefreshServerTime();
}

void FairManager::HandleSceneObjectsLoad() {
    _ground = Make<FairGround>();
}

bool FairManager::IsFairUnlocked() const {
    return SettingsOfTheFair().ActivateFair && _ground && _ground->IsRepaired();
}

SceneObjectBase* FairManager::FairLocked() {
    return FairGround::Locked();
}

SceneObjectBase* FairManager::FairUnlocked() {
    return FairGround::Unlocked();
}

int FairManager::GamePrice() {
    return SettingsOfTheFair().StartGameTicketPrice;
}

int FairManager::MaxTickets() {
    return SettingsOfTheFair().MaxTickets;
}

int FairManager::Tickets() {
    return InventoryManager::instance->Count(InventoryManager::FairTicket());
}

const cfg::Item& FairManager::TokenItem(int kind) {
    constexpr std::array items{InventoryManager::FairToken0, InventoryManager::FairToken1,
                               InventoryManager::FairToken2};
    return items.at(kind)();
}

int FairManager::TokenKind(const cfg::Item& token) {
    return token.Id.back() - '0';
}

int FairManager::Tokens(int kind) {
    return InventoryManager::instance->Count(TokenItem(kind));
}

int FairManager::GetGoldBonus(int score) {
    return static_cast<int>(SettingsOfTheFair().ScoreToCoinMultiplier * static_cast<float>(score));
}

DateTime FairManager::GetServerDateTimer() {
    return DateUtils::LocalNow();
}

void FairManager::RefreshServerTime() {
    const DateTime now = GetServerDateTimer();
    const sys_days today = std::chrono::floor<days>(now);
    _currentDay = &FairDay(WeekdayOf(today));
    _dayEnd = today + days(1);
    _resetTimer.SetTarget(int64_t{std::chrono::floor<std::chrono::milliseconds>(NextResetDay(today) - now).count()});
    ClearOldBoughtGames();

    const int owed = _state->RefreshTime(DayOfMonth(today), WeekdayOf(today), IsResetDue(*_state, today), Tickets());
    if (owed > 0)
        InventoryManager::instance->Put(InventoryManager::FairTicket(), owed, false);
    // The state has begun a new count for the games that it knows, and these follow.
    if (_state->DayLaunches == 0) {
        for (const cfg::FairGames& game : GamesList())
            CountersOf(game.Name).DayLaunches = 0;
    }

    // A game that runs over midnight is still paid for.
    if (!_currentGameId.empty() && !IsPlaying() && !IsGameActivated(_currentGameId))
        _currentGameId = _currentDay->Minigame;
}

const std::string& FairManager::GetNextDayMinigame() const {
    return FairDay(_currentDay->Num + 1).Minigame;
}

std::vector<const cfg::FairDays*> FairManager::GetDays() const {
    std::vector<const cfg::FairDays*> week;
    for (int ahead = 0; ahead < DaysAWeek; ++ahead)
        week.push_back(&FairDay(_currentDay->Num + ahead));
    return week;
}

std::vector<const cfg::FairDays*> FairManager::GetDays(std::string_view miniGame) {
    std::vector<const cfg::FairDays*> offering;
    for (int weekday = 0; weekday < DaysAWeek; ++weekday) {
        if (OffersGame(FairDay(weekday), miniGame))
            offering.push_back(&FairDay(weekday));
    }
    return offering;
}

ReadOnlyList<cfg::FairGames> FairManager::GamesList() {
    return DB::instance->GameData.GetFairGames();
}

const cfg::FairGames* FairManager::FindGame(std::string_view name) {
    const auto games = GamesList();
    const auto found = std::ranges::find(games, name, &cfg::FairGames::Name);
    return found != games.end() ? &*found : nullptr;
}

std::vector<const cfg::FairGames*> FairManager::GetSchedule() const {
    std::vector<const cfg::FairGames*> games;
    for (const cfg::FairDays* day : GetDays()) {
        if (const cfg::FairGames* game = FindGame(day->Minigame); game && !std::ranges::count(games, game))
            games.push_back(game);
    }
    return games;
}

bool FairManager::IsGameActivated(std::string_view name) const {
    return OffersGame(*_currentDay, name) || GetTimeLeft(name) > 0;
}

float FairManager::GetTimeLeft(std::string_view miniGame) const {
    const DateTime now = GetServerDateTimer();
    for (const BoughtMiniGame& bought : _state->BoughtGames) {
        if (bought.Id == miniGame && !bought.IsDone(now))
            return bought.Remaining(now);
    }
    return -1;
}

bool FairManager::IsFree(std::string_view miniGame) const {
    const std::vector<const cfg::FairGames*> schedule = GetSchedule();
    return _state->ScheduleTutorReady && schedule.size() > 1 && schedule[1]->Name == miniGame &&
           !TutorialManager::instance->SequenceIsCompleted(Lessons::FairSchedule);
}

ItemPileState FairManager::GetBuyFutureGameReward() {
    return ItemPileState::Create(*SettingsOfTheFair().BuyGameReward);
}

FairResult FairManager::TrySelectGame(std::string_view name) {
    const cfg::FairGames* game = FindGame(name);
    if (!game)
        return FairResult::NoSuchGame;
    if (!IsGameActivated(name)) {
        if (!IsFree(name) && !InventoryManager::instance->Take(*game->Price))
            return FairResult::CannotPay;
        UnlockFutureGame(name);
        RewardManager::instance->AddReward(RewardObject({GetBuyFutureGameReward()}), CurrencySource::Minigame,
                                           "Minigame");
    }
    _currentGameId = name;
    return FairResult::Done;
}

void FairManager::UnlockFutureGame(std::string_view name) {
    _state->BoughtGames.push_back({std::string(name)});
    _state->BoughtGames.back().SetCurrentDay(GetServerDateTimer());
}

void FairManager::ClearOldBoughtGames() {
    std::erase_if(_state->BoughtGames, [](const BoughtMiniGame& game) { return game.IsDone(GetServerDateTimer()); });
}

void FairManager::ClearBoughtGames() {
    _state->BoughtGames.clear();
}

/// The score of a game that is newer than the save begins at 0.
GameScore& FairManager::GetGameScore(std::string_view id) const {
    GameScore* score = _state->GetScore(id);
    return score ? *score : _state->Score.emplace_back(GameScore{std::string(id)});
}

const cfg::FairDaySettings* FairManager::GetRewards(std::string_view id, int offset) const {
    const cfg::FairGames* game = FindGame(id);
    const int index = game ? GetGameScore(id).ScoreCounter + offset : -1;
    return index >= 0 && index < std::ssize(game->Rewards) ? &game->Rewards[index] : nullptr;
}

std::optional<int> FairManager::GiveReward(const ResultData& result) {
    GameScore& score = GetGameScore(_currentGameId);
    _prevScore = std::exchange(score.Score, score.Score + result.PlayerScore);
    for (int kind = 0; kind < FairTokenKinds; ++kind)
        Pay(TokenItem(kind), result.Resources.Tokens[kind], false);
    Pay(InventoryManager::SoftCurrency(), GetGoldBonus(result.PlayerScore), true);
    return CheckReward();
}

std::optional<int> FairManager::CheckReward() {
    std::optional<int> reward;
    while (const cfg::FairDaySettings* step = GetCurrentDayRewards()) {
        GameScore& score = GetGameScore(_currentGameId);
        if (score.Score < step->Score)
            break;
        score.Score -= step->Score;
        ++score.ScoreCounter;
        Pay(*step->TokenType, step->TokenCount, false);
        reward = TokenKind(*step->TokenType);
    }
    return reward;
}

void FairManager::Pay(const cfg::Item& item, int count, bool updateView) {
    if (count < 1)
        return;
    InventoryManager::instance->Put(item, count, updateView);
    EventAggregator::instance->HandleGetReward({{item.Id, count}}, CurrencySource::Minigame, _currentGameId);
}

// Windows

void FairManager::OpenSchedule() {
    const Ref window = UIManager::instance->EnqueueWindow<UIWindowSchedule>(PrevWindow::Fair);
    if (!window)
        return;
    window->RefreshContent();
    window->OnActivated.AddOnce(this, [this] {
        TutorialManager& lessons = *TutorialManager::instance;
        if (_state->ScheduleTutorReady && _currentDay->Minigame != AllGames && !lessons.IsActiveAny() &&
            lessons.SequenceIsCompleted(Lessons::FairStart) && !lessons.SequenceIsCompleted(Lessons::FairSchedule))
            lessons.AddToQueue(Lessons::FairSchedule);
    });
}

FairResult FairManager::TryGoToGame(std::string_view name) {
    const FairResult result = TrySelectGame(name);
    if (result == FairResult::Done)
        OpenGameWindow(false);
    return result;
}

void FairManager::OpenGameWindow(bool updateProgress, std::optional<int> reward) {
    const std::string played = _currentGameId;
    RefreshServerTime();
    // After midnight it may be another game's ladder.
    updateProgress &= _currentGameId == played;
    CheckReward();
    const Ref window = UIManager::instance->EnqueueWindow<UIWindowFair>(PrevWindow::Fair);
    if (!window)
        return;
    window->RefreshContent();
    if (updateProgress)
        window->StartProgressAnimation(reward);
}

// A run

FairResult FairManager::Start() {
    const cfg::Item& ticket = InventoryManager::FairTicket();
    if (IsPlaying())
        return FairResult::IsPlaying;
    if (!FindGame(_currentGameId))
        return FairResult::NoSuchGame;
    if (!InventoryManager::instance->Take(ticket, GamePrice()))
        return FairResult::MissingTickets;
    TicketsInPlay(*_gamesData) = GamePrice();
    RunMinigame();
    AnalyticsManager::instance->SpendCurrency(ticket.Id, CurrencySource::Minigame, _currentGameId, GamePrice());
    return FairResult::Done;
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
    return {data[game + "_AllLaunches"], data[game + "_DayLaunches"], data[game + "_PlayOns"]};
}

void FairManager::RunMinigame() {
    const GameCounters counters = CountersOf(_currentGameId);
    const InputData input{.PlayerLevel = LevelManager::instance->CurrentLevel(),
                          .GameStartsOveral = counters.AllLaunches++,
                          .GameStartsDay = _state->DayLaunches++};
    ++counters.DayLaunches;
    _currentPlayOns = 0;

    _run = Make<FairRun>(_currentGameId);
    _run->OnComplete.Add(this, &FairManager::OnMiniGameComplete);
    _run->OnFailed.Add(this, &FairManager::OnMiniGameFailed);
    _run->OnPaid.Add(this, [this](int gems) { GemsInPlay(*_gamesData) += gems; });
    _run->Start(input);
    EventAggregator::instance->HandleMiniGameStart(_currentGameId, this);
    TutorialManager::instance->TryStartWorkerLevelUpTutorial();
}

void FairManager::OnMiniGameFailed() {
    _run.Reset();
    ReturnStakes(*_gamesData);
    UIHelper::Refuse("Fair_cannot_start");
    // No game was completed, but whoever waits for a free screen must hear of the end.
    EventAggregator::instance->HandleActivityEnd();
}

void FairManager::OnPlayOn() {
    ++_currentPlayOns;
    ++CountersOf(_currentGameId).PlayOns;
}

void FairManager::OnMiniGameComplete(const ResultData& result) {
    const std::string played = _currentGameId;
    _run.Reset();
    TicketsInPlay(*_gamesData) = GemsInPlay(*_gamesData) = 0;
    OpenGameWindow(true, GiveReward(result));
    EventAggregator::instance->HandleMiniGameComplete(played, this, result.PlayerScore);
}

}  // namespace game
