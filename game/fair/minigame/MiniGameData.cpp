#include "game/fair/minigame/MiniGameData.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/core/Errors.h"
#include "engine/core/Random.h"

namespace game {

bool LevelDifficultyInfo::Matches(const InputData& input) const {
    const auto holds = [](int min, int value, int max) {
        return (min == 0 && max == 0) || (min < value && value < max);
    };
    return holds(PlayerLevelMin, input.PlayerLevel, PlayerLevelMax) &&
           holds(GameStartsOverallMin, input.GameStartsOveral, GameStartsOverallMax) &&
           holds(GameStartsDayMin, input.GameStartsDay, GameStartsDayMax);
}

TokenPrize GiftInfo::Draw() const {
    if (Rates.size() != FairTokenKinds || Amounts.size() != FairTokenKinds)
        throw ContentError("A gift needs {} rates and as many amounts", FairTokenKinds);
    int roll = Random::Shared().Range(0, std::accumulate(Rates.begin(), Rates.end(), 0));
    int kind = 0;
    while (kind + 1 < FairTokenKinds && roll >= Rates[kind])
        roll -= Rates[kind++];
    return {kind, Amounts[kind]};
}

float PlayOnRow(std::span<const float> table, float step, int playOnIndex) {
    if (table.empty())
        throw ContentError("A table of play-ons needs at least one entry");
    const int last = static_cast<int>(table.size()) - 1;
    return table[std::clamp(playOnIndex, 0, last)] + step * static_cast<float>(std::max(0, playOnIndex - last));
}

int PlayOnPrices::GetCost(int playOnIndex) const {
    const float cost = PlayOnRow(HardValueMod, HardValueModStep, playOnIndex) * static_cast<float>(BaseHardValue);
    return static_cast<int>(Rounding == PriceRounding::Up ? std::ceil(cost) : std::floor(cost));
}

}  // namespace game
