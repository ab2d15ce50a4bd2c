#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "game/Game.h"
#include "game/player/ItemPileState.h"

namespace game {

struct LeaderboardState;

struct ParticipantData {
    std::string Id, Name;
    int Level = 0;
    int Score = 0;
};

/// A board that runs: who takes part, and what each place wins. Places and reward groups count from 1.
class LeaderboardModel : public Object {
public:
    static constexpr int NoGroup = -1;

    /// One of `LeaderBoardTypes`, unless the server knows more of them.
    const std::string Type;
    Callback<> OnLeaderBoardEnded;

    virtual bool IsAvailable() const { return true; }
    /// In seconds; none for a board that doesn't end by the clock.
    virtual std::optional<float> TimeLeft() const = 0;
    virtual std::string Title() const = 0;
    virtual std::string Description() const = 0;
    virtual void Initialize(Callback<> onInitialized) = 0;
    virtual std::vector<ItemPileState> GetReward(int place) const = 0;
    virtual int GetRewardGroup(int place) const = 0;
    /// How many places it has.
    virtual int GetRewardGroupCount(int group) const = 0;
    virtual void HandleScoreIncrease(int score) = 0;

    /// The highest score first. The pointers hold until the board next changes.
    std::vector<const ParticipantData*> OrderedParticipants() const;
    /// From 0.
    int GetPlayerPlace() const;
    bool IsPlayer(const ParticipantData& participant) const { return &participant == &PlayerData; }
    const ParticipantData& GetPlayerData() const { return PlayerData; }

protected:
    /// Who stands ahead where the player and a rival have one score.
    enum class Ties { PlayerAhead, RivalAhead };

    LeaderboardModel(std::string type, Ties ties, LeaderboardState& state, ParticipantData& playerData)
        : Type(std::move(type)), State(state), PlayerData(playerData), _ties(ties) {}

    /// The popup with the player's place.
    void ShowPlace() const;

    LeaderboardState& State;
    ParticipantData& PlayerData;
    std::vector<ParticipantData> Rivals;

private:
    Ties _ties;
};

}  // namespace game
