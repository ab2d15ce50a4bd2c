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

/// Runs the one contest in which the player is ranked: first that against the game's own rivals, then the server's, one
/// after the other. The score is what the player has gained of the score item since the board began.
class LeaderboardManager : public BaseManager<LeaderboardManager> {
public:
    /// Without it no level starts the first board: for scenarios whose orders are to stay ordinary.
    static inline bool StartsByItself = true;

    Event<> OnStarted, OnEnded;
    ParticipantData PlayerData{.Id = "Player", .Name = "Player"};

    void Initialize(PlayerState& state) override;

    /// The game's start need not wait any longer: a board runs, there is none, or the server cannot say.
    bool Initialized() const { return _initialized; }
    LeaderboardState& State() const { return *_state; }
    /// The first board has begun, or is over.
    bool Activated() const;
    bool TutorialLeaderboardIsDone() const;

    // The board

    bool LeaderboardInProgress() const { return _currentLeaderboard && _lbInited; }
    bool LeaderboardIsAvailable() const { return _currentLeaderboard && _currentLeaderboard->IsAvailable(); }
    bool OrdersLeaderboardInProgress() const;
    /// The empty subtype stands for any.
    bool LeaderboardActive(std::string_view subtype) const;
    LeaderboardModel* GetCurrentLeaderboard() const { return _currentLeaderboard.Get(); }
    /// What stands on the farm while the board is a clean-up, the oldest first.
    std::vector<Ref<CleanObjectVisual>> GetCleanObjects() const;
    /// By the save, which knows it before the server has answered and the object stands.
    bool IsBeingCleaned(int objectId) const;

    // These are empty without a board.
    const std::string& CurrentLeaderboardId() const;
    /// The id up to "_num", which all rounds of a board share.
    const std::string& CurrentLeaderboardSubType() const;
    std::optional<float> TimeLeft() const;
    std::string Title() const;
    std::string Description() const;

    int GetPlayerScore() const;
    /// From 0; -1 while no board is in progress.
    int GetPlayerPlace() const;

    // Commands

    /// When the town is named, or has grown enough without: the first board comes, with its lesson if that is open.
    void BeginContests();
    /// The first board, unless one runs. With `reset` it begins afresh even if it was saved.
    void TryStartFakeLeaderboard(bool reset) { TryStartLeaderboard(true, reset); }
    /// Call it once the points are in the inventory.
    void AddPoints(int value);
    /// Ends the board and looks for the next.
    void HandleLeaderboardEnded();
    void DebugParticipants() const;

private:
    void TryStartByLevel();
    void TryStartLeaderboard(bool fake, bool reset);
    void ChooseBoard(const std::vector<OstrevanLeaderboardInfo>& boards, const std::string& savedId);
    void SearchLater();
    void CreateBoard(Own<LeaderboardModel> board, const std::string& id, bool isNew);
    void CreateController(bool isNew);
    void HandleControllerReady();
    void SendStartMail() const;

    LeaderboardState* _state = nullptr;
    Own<LeaderboardModel> _currentLeaderboard;
    Own<ILeaderBoardController> _lbController;
    DelayedAction _lbWait;
    /// Counts the starts, so that the answer to an earlier search can be told.
    int _search = 0;
    bool _lbInited = false;
    bool _initialized = false;
};

}  // namespace game
