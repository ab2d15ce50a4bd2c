#pragma once

#include <string_view>

#include "game/community/leaderboards/LeaderboardModel.h"

namespace game {

/// The player's first board, which needs no server. Its rivals keep a configured distance from the player's score, so
/// that the race is always close. It ends when the player has filled a configured number of orders.
class LocalLeaderboard : public LeaderboardModel {
public:
    static constexpr std::string_view TutorialLeaderboardId = "Tutorial_leaderboard";

    LocalLeaderboard(LeaderboardState& state, ParticipantData& playerData);

    std::optional<float> TimeLeft() const override { return std::nullopt; }
    std::string Title() const override;
    std::string Description() const override;
    void Initialize(Callback<> onInitialized) override;
    std::vector<ItemPileState> GetReward(int place) const override;
    int GetRewardGroup(int place) const override;
    void HandleScoreIncrease(int score) override;

    // Nothing calls this at present.

    int GetRewardGroupCount(int group) const override;

private:
    void MoveBots();
    void GiveReward() const;
};

}  // namespace game
