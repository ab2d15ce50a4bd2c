#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/community/leaderboards/ILeaderBoardController.h"
#include "game/community/leaderboards/LeaderboardModel.h"
#include "game/core/BaseManager.h"
#include "game/core/time/TimeManager.h"

namespace game {

class CleanObjectVisual;

struct OstrevanLeaderboardInfo;

/// Runs the contests, whose boards rank the player among rivals. There is one board at a time: first that with the
/// game's own rivals, then the server's boards, one after the other. The score is what the player has gained of the
/// score item since the board began.
class LeaderboardManager : public BaseManager<LeaderboardManager> {
public:
    Event<> OnStarted, OnEnded;
    ParticipantData PlayerData{.Id = "Player", .Name = "Player"};

    void Initialize(PlayerState& state) override;

    /// Whether the game's start need not wait for a board any longer: one runs, there is none, or the server cannot
    /// say.
    bool Initialized() const { return _initialized; }
    LeaderboardState& State() const { return *_state; }
    /// Whether the first board has ever begun.
    bool Activated() const;
    bool TutorialLeaderboardIsDone() const;

    // The board

    bool LeaderboardInProgress() const { return _currentLeaderboard && _lbInited; }
    bool LeaderboardIsAvailable() const { return _currentLeaderboard && _currentLeaderboard->IsAvailable(); }
    bool OrdersLeaderboardInProgress() const;
    /// Whether a board of this subtype is in progress. The empty subtype stands for any.
    bool LeaderboardActive(std::string_view subtype) const;
    LeaderboardModel* GetCurrentLeaderboard() const { return _currentLeaderboard.Get(); }
    /// The neglected things on the farm while the board is that of a clean-up, the oldest first.
    std::vector<Ref<CleanObjectVisual>> GetCleanObjects() const;

    // The board's texts and its time. They are empty without a board.

    const std::string& CurrentLeaderboardId() const;
    /// The part of the id before "_num", which all rounds of a board share.
    const std::string& CurrentLeaderboardSubType() const;
    std::optional<float> TimeLeft() const;
    std::string Title() const;
    std::string Description() const;

    int GetPlayerScore() const;
    /// The player's place, from 0. -1 while no board is in progress.
    int GetPlayerPlace() const;

    // Commands

    /// Brings the first board, with its lesson unless the player has had that. It comes when the player has been asked
    /// for the town's name, under which the rivals know him.
    void BeginContests();
    /// Starts the first board afresh, unless a board runs.
    void TryStartFakeLeaderboard() { TryStartLeaderboard(true, true); }
    /// Scores points. They must be in the inventory already.
    void AddPoints(int value);
    /// Ends what scores on the board, as nothing may promise points any longer. The board itself stays until its result
    /// has been told.
    void StopScoring();
    /// Ends the board and looks for the next.
    void HandleLeaderboardEnded();
    /// Writes the ranking into the log.
    void DebugParticipants() const;

private:
    void TryStartLeaderboard(bool fake, bool reset);
    void ChooseBoard(const std::vector<OstrevanLeaderboardInfo>& boards, const std::string& savedId);
    void SearchLater();
    void CreateBoard(Own<LeaderboardModel> board, const std::string& id, bool isNew);
    void CreateController();
    void HandleControllerReady();
    void SendStartMail() const;

    LeaderboardState* _state = nullptr;
    Own<LeaderboardModel> _currentLeaderboard;
    Own<ILeaderBoardController> _lbController;
    DelayedAction _lbWait;
    /// The number of the latest search for a board. Answers to earlier searches are ignored.
    int _search = 0;
    bool _lbInited = false;
    bool _initialized = false;
};

}  // namespace game
