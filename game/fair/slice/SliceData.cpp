#include "game/fair/slice/SliceData.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Math.h"

namespace game::slice {

float KnifeSettings::GetCutTime(int combo) const {
    return CutTimeBase / std::pow(static_cast<float>(combo), CutTimeMod);
}

int ComboSettings::GetCombo(float score) const {
    return 1 + static_cast<int>(std::ranges::count_if(ComboScore, [&](int threshold) { return threshold <= score; }));
}

float ComboSettings::GetProgress(float score) const {
    const size_t passed = GetCombo(score) - 1;
    if (passed == ComboScore.size())
        return 1;
    return InverseLerp(passed == 0 ? 0 : ComboScore[passed - 1], ComboScore[passed], score);
}

std::vector<int> CutSettings::Cut(std::vector<bool>& isCut, int part) const {
    const auto isWhole = [&](int index) { return index >= 0 && index < std::ssize(isCut) && !isCut[index]; };
    if (!isWhole(part))
        return {};

    std::vector<int> fallen{part};
    for (const auto& [step, holding] : {std::pair{-1, BackCutCount}, std::pair{1, ForwardCutCount}}) {
        std::vector<int> rest;
        for (int index = part + step; isWhole(index); index += step)
            rest.push_back(index);
        if (std::ssize(rest) < holding)
            fallen.insert(fallen.end(), rest.begin(), rest.end());
    }
    for (const int index : fallen)
        isCut[index] = true;
    return fallen;
}

float LevelData::GetTotalLength() const {
    float total = 0;
    for (const StateInfo& stage : Stages)
        total += stage.StateLength;
    return total;
}

int LevelData::GetStateIndex(float length) const {
    int index = 0;
    while (index + 1 < std::ssize(Stages) && length >= Stages[index].StateLength)
        length -= Stages[index++].StateLength;
    return index;
}

}  // namespace game::slice
