#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/core/Describe.h"
#include "game/Game.h"

// What the fair and its games exchange, and the rules that the games share. None of it needs a scene.

namespace game {

constexpr int FairTokenKinds = 3;

/// A game's tally: the gems that it may still spend, and the tokens won in this run.
struct GameResources {
    int HardAmount = 0;
    std::array<int, FairTokenKinds> Tokens{};
};

struct InputData {
    int PlayerLevel = 0;
    int GameStartsOveral = 0;  ///< earlier starts of this game, ever
    int GameStartsDay = 0;     ///< earlier starts of all games since the scores were last reset
    GameResources Resources;
};

struct ResultData {
    int PlayerScore = 0;
    GameResources Resources;
};

/// For whom a level is meant; a game's own record of a level derives from it. A value must lie strictly between its
/// two bounds, unless both are 0.
struct LevelDifficultyInfo {
    int PlayerLevelMin = 0, PlayerLevelMax = 0;
    int GameStartsOverallMin = 0, GameStartsOverallMax = 0;
    int GameStartsDayMin = 0, GameStartsDayMax = 0;

    bool Matches(const InputData& input) const;
};
BOOST_DESCRIBE_STRUCT(LevelDifficultyInfo, (),
                      (PlayerLevelMin, PlayerLevelMax, GameStartsOverallMin, GameStartsOverallMax, GameStartsDayMin,
                       GameStartsDayMax))

/// Chooses a level: of those that match the player, the first with the lowest `rank`; the first of all if none does.
template <std::derived_from<LevelDifficultyInfo> Level, class Rank = int (*)(const Level&)>
const Level& GetLevelInfo(
    const std::vector<Level>& levels, const InputData& input, Rank rank = [](const Level&) { return 0; }) {
    const Level* best = nullptr;
    for (const Level& level : levels) {
        if (level.Matches(input) && (!best || rank(level) < rank(*best)))
            best = &level;
    }
    return best ? *best : levels.at(0);
}

/// So many tokens of one kind, from 0 to 2.
struct TokenPrize {
    int Kind = 0;
    int Count = 0;
};

/// What a gift may hold: a weight and an amount for each kind of token, as `rates="6, 3, 1" amounts="2, 1, 1"`.
struct GiftInfo {
    std::vector<int> Rates, Amounts;

    /// Draws a prize; one of the last kind if all weights are 0.
    TokenPrize Draw() const;
};
BOOST_DESCRIBE_STRUCT(GiftInfo, (), (Rates, Amounts))
REQUIRED(GiftInfo, Rates, Amounts)

/// The entry for a run's play-on of this number, from 0. Beyond its end the table goes on in even steps.
float PlayOnRow(std::span<const float> table, float step, int playOnIndex);

BOOST_DEFINE_ENUM_CLASS(PriceRounding, Up, Down);

/// What playing on costs, in gems. A game derives from this to add what the player gets.
struct PlayOnPrices {
    int BaseHardValue = 0;
    std::vector<float> HardValueMod;  ///< factors for the first play-ons
    float HardValueModStep = 0;
    PriceRounding Rounding = PriceRounding::Up;

    int GetCost(int playOnIndex) const;
};
BOOST_DESCRIBE_STRUCT(PlayOnPrices, (), (BaseHardValue, HardValueMod, HardValueModStep, Rounding))
REQUIRED(PlayOnPrices, BaseHardValue, HardValueMod)

}  // namespace game
