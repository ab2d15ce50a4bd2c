#pragma once

#include "game/core/utils/Sequences.h"

/// Picks by weight, given as `ElementAt` gives them. `weightOf` is a function of the element, or one of its members.
/// An element whose weight is not above zero is never picked.
namespace game::WeightedRollUtils {

/// The first element at which the sum of the weights reaches `roll`; none, at index -1, for a roll beyond them all.
template <class Source, class Weight>
auto SelectWithIndex(Source&& source, Weight weightOf, float roll, int& index) {
    // Summed up as the total is, not subtracted from the roll: rounding cannot carry the highest roll past the end.
    float sum = 0;
    index = FindIndex(source, [&](const auto& element) {
        const auto weight = static_cast<float>(std::invoke(weightOf, element));
        return weight > 0 && (sum += weight) >= roll;
    });
    return ElementAt(std::forward<Source>(source), index);
}

/// Rolls from 0 to `totalWeight`. What that has beyond the elements' weights is the chance of no pick.
template <class Source, class Weight>
auto RollWithIndex(Source&& source, Weight weightOf, float totalWeight, int& index) {
    return SelectWithIndex(std::forward<Source>(source), weightOf, Random::Shared().Range(0.0f, totalWeight), index);
}

template <class Source, class Weight>
auto WeightedRoll(Source&& source, Weight weightOf, float totalWeight) {
    int index = 0;
    return RollWithIndex(std::forward<Source>(source), weightOf, totalWeight, index);
}

/// Rolls from 0 to the sum of all weights. A negative weight takes its share from the last elements.
template <class Source, class Weight>
auto WeightedRoll(Source&& source, Weight weightOf) {
    float totalWeight = 0;
    for (const auto& element : source)
        totalWeight += static_cast<float>(std::invoke(weightOf, element));
    return WeightedRoll(std::forward<Source>(source), weightOf, totalWeight);
}

// Nothing calls this at present.

template <class Source, class Weight>
auto WeightedSelect(Source&& source, Weight weightOf, float roll) {
    int index = 0;
    return SelectWithIndex(std::forward<Source>(source), weightOf, roll, index);
}

}  // namespace game::WeightedRollUtils
