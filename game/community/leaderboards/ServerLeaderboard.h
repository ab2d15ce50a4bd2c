#pragma once

#include <functional>

#include "game/community/leaderboards/LeaderboardModel.h"
#include "game/core/time/TimeManager.h"
#include "game/network/ServerRecords.h"

namespace game {

/// A board that the server runs for a time. The player's gains wait in the saved state and go out one by one, until the
/// server has them all. The reward comes to the mailbox, as an income.
class ServerLeaderboard : public LeaderboardModel {
public:
    ServerLeaderboard(OstrevanLeaderboardInfo info, LeaderboardState& state, ParticipantData& playerData);

    static bool IsAvailable(const OstrevanLeaderboardInfo& info) { return info.status == "available"; }

    bool IsAvailable() const override { return IsAvailable(_lbInfo); }
    std::optional<float> TimeLeft() const override;
    std::string Title() const override { return Text("title"); }
    std::string Description() const override { return Text("description"); }
    void Initialize(Callback<> onInitialized) override;
    std::vector<ItemPileState> GetReward(int place) const override;
    int GetRewardGroup(int place) const override;
    int GetRewardGroupCount(int group) const override;
    void HandleScoreIncrease(int score) override;

private:
    struct LeaderboardInterval {
        std::vector<ItemPileState> Reward;
        int from = 0, to = 0;
    };
    /// Receives the player's score as the server has it, or nothing if the server doesn't rank the player.
    using Ranked = std::function<void(std::optional<int>)>;

    std::string Text(const std::string& name) const;
    void SetInfo(OstrevanLeaderboardInfo info);

    void Refresh(Ranked then = {}, std::function<void()> onFail = {});
    void RefreshUntilAnswered(Ranked then);

    void SendScores();
    void HandleScoreSettled();
    void HandleScoreFailed(ResultCode code);
    void SendScoresLater();

    void CheckEnd();
    /// Asks the server about the board, and ends it if the server says so. Otherwise, and if the server doesn't answer,
    /// it calls `thenUnlessOver`.
    void RenewInfo(std::function<void()> thenUnlessOver = {});
    void Finish(bool isStillListed);
    void ShowReward();

    OstrevanLeaderboardInfo _lbInfo;
    std::vector<LeaderboardInterval> _cachedIntervals;
    int64_t _initializationTime = 0;
    PendingCall _textRenewal;
    bool _scoresInProgress = false;
    bool _isCheckingEnd = false;
    bool _isFinished = false;
};

}  // namespace game
