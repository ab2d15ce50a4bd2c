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

    bool operator==(const ParticipantData&) const = default;
};

/// A board that runs: who takes part, and what each place wins. Places that win the same form a reward group. Places
/// and groups count from 1, except in `GetPlayerPlace`.
class LeaderboardModel : public Object {
public:
    static constexpr int NoGroup = -1;

    /// One of `LeaderBoardTypes`, unless the server knows more of them.
    const std::string Type;
    Callback<> OnLeaderBoardEnded;

    virtual bool IsAvailable() const { return true; }
    /// In seconds. Empty for a board that doesn't end by the clock.
    virtual std::optional<float> TimeLeft() const = 0;
    virtual std::string Title() const = 0;
    virtual std::string Description() const = 0;
    virtual void Initialize(Callback<> onInitialized) = 0;
    virtual std::vector<ItemPileState> GetReward(int place) const = 0;
    virtual int GetRewardGroup(int place) const = 0;
    /// How many places a reward group has.
    virtual int GetRewardGroupCount(int group) const = 0;
    virtual void HandleScoreIncrease(int score) = 0;

    /// All participants, the highest score first. The pointers are valid until the board next changes.
    std::vector<const ParticipantData*> OrderedParticipants() const;
    /// The player's place, from 0.
    int GetPlayerPlace() const;
    bool IsPlayer(const ParticipantData& participant) const { return &participant == &PlayerData; }

    // Nothing calls this at present.

    const ParticipantData& GetPlayerData() const { return PlayerData; }

protected:
    /// Who stands ahead if the player and a rival have the same score.
    enum class Ties { PlayerAhead, RivalAhead };

    LeaderboardModel(std::string type, Ties ties, LeaderboardState& state, ParticipantData& playerData)
        : Type(std::move(type)), State(state), PlayerData(playerData), _ties(ties) {}

    /// Opens the popup with the player's final place.
    void ShowPlace() const;

    LeaderboardState& State;
    ParticipantData& PlayerData;
    std::vector<ParticipantData> Rivals;

private:
    Ties _ties;
};

}  // namespace game
