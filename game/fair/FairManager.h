#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/configuration/ReadOnlyList.h"
#include "game/core/BaseManager.h"
#include "game/core/time/TimeUtils.h"
#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

namespace game {

class FairGround;
class FairRun;
class SceneObjectBase;
struct FairState;
struct GameScore;
struct ResultData;

/// How the fair answers the player. Anything but `Done` is a refusal, and has changed nothing.
BOOST_DEFINE_ENUM_CLASS(FairResult, Done, NoSuchGame,
                        CannotPay,       // the game is not on today, and the player has too little to buy it
                        MissingTickets,  // the player has too few tickets for a start
                        IsPlaying);      // another game is still running

/// The counts of one game, where the save has them.
struct GameCounters {
    int& AllLaunches;  ///< starts ever
    int& DayLaunches;  ///< starts since the scores were last reset
    int& PlayOns;      ///< continuations bought
};

/// Runs the weekly fair: which game is on today, what a start costs, and what a score is paid. Its days are those of
/// the player's own time zone.
class FairManager : public BaseManager<FairManager> {
public:
    static constexpr std::string_view TractorMiniGameName = "Tractor";
    static constexpr std::string_view SliceMiniGameName = "Slice";
    static constexpr std::string_view Merge2048MiniGameName = "Merge2048";
    /// Stands in place of a game's name, for a day that offers them all.
    static constexpr std::string_view AllGames = "All";

    void Initialize(PlayerState& state) override;
    void HandleSceneObjectsLoad() override;

    FairState& State() const { return *_state; }

    // The fairground

    bool IsFairUnlocked() const;
    /// The closed fair or its building site; null once it is repaired.
    static SceneObjectBase* FairLocked();
    /// The repaired fair; null until then.
    static SceneObjectBase* FairUnlocked();

    // Tickets and tokens

    static int GamePrice();
    static int MaxTickets();
    static int Tickets();
    /// The item of a kind of token: 0, 1 or 2.
    static const cfg::Item& TokenItem(int kind);
    static int TokenKind(const cfg::Item& token);
    static int Tokens(int kind);
    /// How many coins a score pays.
    static int GetGoldBonus(int score);

    // The week

    /// What the game's clock says, in the player's time zone.
    static DateTime GetServerDateTimer();
    /// Begins a new day, if one has come. A selected game whose day is over gives way to today's.
    void RefreshServerTime();
    const cfg::FairDays& CurrentDay() const { return *_currentDay; }
    DateTime DayEnd() const { return _dayEnd; }
    const std::string& GetNextDayMinigame() const;
    /// The seven days from today on.
    std::vector<const cfg::FairDays*> GetDays() const;
    /// The days that offer this game, from Monday on.
    static std::vector<const cfg::FairDays*> GetDays(std::string_view miniGame);
    /// Runs until the beginning of the day after which the scores are reset.
    const TimerState& ResetTimer() const { return _resetTimer; }

    static ReadOnlyList<cfg::FairGames> GamesList();
    /// The key of the text that names a game.
    static std::string TitleOf(std::string_view name) { return "Fair_" + std::string(name) + "_title"; }
    /// Null for a name that no game has.
    static const cfg::FairGames* FindGame(std::string_view name);
    /// The week's games in the order in which they come up, from today on.
    std::vector<const cfg::FairGames*> GetSchedule() const;
    /// The game is on today, or bought for today.
    bool IsGameActivated(std::string_view name) const;
    /// The seconds for which a bought game is still open; -1 for any other.
    float GetTimeLeft(std::string_view miniGame) const;
    /// The lesson of the schedule makes a present of its second game.
    bool IsFree(std::string_view miniGame) const;
    static ItemPileState GetBuyFutureGameReward();

    /// Makes this the current game, and buys it for the rest of the day if need be.
    FairResult TrySelectGame(std::string_view name);
    /// Opens the game for the rest of the day, without taking its price.
    void UnlockFutureGame(std::string_view name);
    void ClearBoughtGames();

    // The current game and its ladder of rewards

    const std::string& CurrentGameId() const { return _currentGameId; }
    GameScore& GetGameScore(std::string_view id) const;
    /// The step that a game's score climbs to, or the one `offset` steps further. Null beyond the ladder.
    const cfg::FairDaySettings* GetRewards(std::string_view id, int offset = 0) const;
    const cfg::FairDaySettings* GetCurrentDayRewards() const { return GetRewards(_currentGameId); }
    const cfg::FairDaySettings* GetCurrentDayPrevRewards() const { return GetRewards(_currentGameId, -1); }
    /// The current game's score on its step, as it was before the last result.
    int PrevScore() const { return _prevScore; }
    /// Pays tokens, coins and the steps reached. Returns the kind of token that the last such step has paid, if any.
    std::optional<int> GiveReward(const ResultData& result);

    // Windows

    void OpenSchedule();
    /// Selects the game and opens its window.
    FairResult TryGoToGame(std::string_view name);

    // A run

    /// Takes the tickets and runs the current game.
    FairResult Start();
    /// The counts of any game, also of one that is newer than the save.
    GameCounters CountersOf(const std::string& game) const;
    bool IsPlaying() const { return static_cast<bool>(_run); }
    int CurrentPlayOns() const { return _currentPlayOns; }
    /// Called by the running game as it sells a continuation.
    void OnPlayOn();

private:
    void ClearOldBoughtGames();
    std::optional<int> CheckReward();
    void Pay(const cfg::Item& item, int count, bool updateView);
    void OpenGameWindow(bool updateProgress, std::optional<int> reward = {});

    void RunMinigame();
    void OnMiniGameFailed();
    void OnMiniGameComplete(const ResultData& result);

    FairState* _state = nullptr;
    IdMap<int>* _gamesData = nullptr;
    const cfg::FairDays* _currentDay = nullptr;
    TimerState _resetTimer;
    DateTime _dayEnd;
    Own<FairGround> _ground;

    std::string _currentGameId;
    int _prevScore = 0;
    Own<FairRun> _run;
    int _currentPlayOns = 0;
};

}  // namespace game
