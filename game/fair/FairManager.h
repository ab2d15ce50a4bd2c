#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/Routine.h"
#include "game/configuration/ReadOnlyList.h"
#include "game/core/BaseManager.h"
#include "game/core/time/TimeUtils.h"
#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

namespace game {

class FairGround;
class MiniGameController;
class SceneObjectBase;
struct FairState;
struct GameScore;
struct ResultData;

/// How often a game was played, where the save counts it.
struct GameCounters {
    int& AllLaunches;  ///< ever
    int& DayLaunches;  ///< since the scores were last reset
    int& PlayOns;      ///< continuations bought
};

/// Runs the weekly fair: which game is on today, what a start costs, and what a score is paid. Its days are those of
/// the player's own time zone.
class FairManager : public BaseManager<FairManager> {
public:
    static constexpr std::string_view TractorMiniGameName = "Tractor";
    static constexpr std::string_view SliceMiniGameName = "Slice";
    static constexpr std::string_view Merge2048MiniGameName = "Merge2048";
    /// In place of a game, for a day that offers them all.
    static constexpr std::string_view AllGames = "All";

    void Initialize(PlayerState& state) override;
    void HandleSceneObjectsLoad() override;

    FairState& State() const { return *_state; }

    // The fairground

    bool IsFairUnlocked() const;
    /// The closed fair or its building site, and the repaired fair; none while it isn't that.
    static SceneObjectBase* FairLocked();
    static SceneObjectBase* FairUnlocked();

    // Tickets and tokens

    static int GamePrice();
    static int MaxTickets();
    static int Tickets();
    /// The kinds are 0, 1 and 2.
    static const cfg::Item& TokenItem(int kind);
    static int TokenKind(const cfg::Item& token);
    static int Tokens(int kind);
    /// The coins for a score.
    static int GetGoldBonus(int score);

    // The week

    /// The game's clock in local time.
    static DateTime GetServerDateTimer();
    /// Begins a new day, if one has come. A selected game whose day is over gives way to today's.
    void RefreshServerTime();
    const cfg::FairDays& CurrentDay() const { return *_currentDay; }
    DateTime DayEnd() const { return _dayEnd; }
    const std::string& GetNextDayMinigame() const;
    /// The week from today on.
    std::vector<const cfg::FairDays*> GetDays() const;
    /// From Monday on, the days that offer this game.
    static std::vector<const cfg::FairDays*> GetDays(std::string_view miniGame);
    /// Until the next day begins after which the scores are reset.
    const TimerState& ResetTimer() const { return _resetTimer; }

    static ReadOnlyList<cfg::FairGames> GamesList();
    /// The term of a game's name.
    static std::string TitleOf(std::string_view name) { return "Fair_" + std::string(name) + "_title"; }
    /// None for a name that no game has.
    static const cfg::FairGames* FindGame(std::string_view name);
    /// The week's games in the order in which they come up, from today on.
    std::vector<const cfg::FairGames*> GetSchedule() const;
    /// It is on today, or bought.
    bool IsGameActivated(std::string_view name) const;
    /// The seconds for which a bought game is still open; -1 for any other.
    float GetTimeLeft(std::string_view miniGame) const;
    /// The lesson of the schedule makes a present of its second game.
    bool IsFree(std::string_view miniGame) const;
    static ItemPileState GetBuyFutureGameReward();

    /// Makes it the current game, buying it for the rest of the day if need be. False where that is too dear.
    bool TrySelectGame(std::string_view name);
    void UnlockFutureGame(std::string_view name);
    void ClearBoughtGames();

    // The current game and its ladder of rewards

    const std::string& CurrentGameId() const { return _currentGameId; }
    GameScore& GetGameScore(std::string_view id) const;
    /// The step that a game's score climbs to, or one so many further; none beyond the ladder.
    const cfg::FairDaySettings* GetRewards(std::string_view id, int offset = 0) const;
    const cfg::FairDaySettings* GetCurrentDayRewards() const { return GetRewards(_currentGameId); }
    const cfg::FairDaySettings* GetCurrentDayPrevRewards() const { return GetRewards(_currentGameId, -1); }
    /// The score on its step before the last result.
    int PrevScore() const { return _prevScore; }
    /// Pays tokens, coins and the steps reached. Gives the kind of token of the last of those, if any.
    std::optional<int> GiveReward(const ResultData& result);

    // Windows

    void OpenSchedule();
    /// Selects it and opens its window, or says what is missing.
    bool TryGoToGame(std::string_view name);

    // A run

    /// Takes the tickets and runs the current game. Nothing without enough of them, or while one runs.
    void Start();
    /// Of any game, also of one that is newer than the save.
    GameCounters CountersOf(const std::string& game) const;
    bool IsPlaying() const { return static_cast<bool>(_run); }
    int CurrentPlayOns() const { return _currentPlayOns; }
    /// The running game has sold a continuation.
    void OnPlayOn();

private:
    void ClearOldBoughtGames();
    std::optional<int> CheckReward();
    void Pay(const cfg::Item& item, int count, bool updateView);
    void OpenGameWindow(bool updateProgress, std::optional<int> reward = {});

    void RunMinigame();
    void OnMiniGameLoaded();
    void OnMiniGameFailed();
    void OnShopRequest(int hardValue);
    Routine ResumeAfterTheBank();
    void ResumeMiniGame();
    void OnMiniGameComplete(const ResultData& result);
    void PayForPlayOns(int hardLeft);

    FairState* _state = nullptr;
    IdMap<int>* _gamesData = nullptr;
    const cfg::FairDays* _currentDay = nullptr;
    TimerState _resetTimer;
    DateTime _dayEnd;
    Own<FairGround> _ground;

    std::string _currentGameId;
    int _prevScore = 0;
    Own<MiniGameController> _run;
    const cfg::Music* _farmMusic = nullptr;
    int _currentPlayOns = 0;
    int _hardHandedIn = 0;
};

}  // namespace game
