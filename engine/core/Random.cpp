/*
 * Steps a 64-bit state and scales the upper half of its mixed value to the range asked for.
 */
#include "engine/core/Random.h"

#include <cmath>
#include <random>

namespace engine {

Random& Random::Shared() {
    static Random shared(std::random_device{}());
    return shared;
}

int Random::Range(int min, int max) {
    if (max <= min)
        return min;
    const auto count = static_cast<uint64_t>(int64_t{max} - min);
    // Scales 32 random bits to 0 up to `count` - 1: for 2 to 5, a draw of 2^31 gives 3 * 2^31 >>
    // 32 = 1, hence 3.
    return static_cast<int>(min + static_cast<int64_t>(Next() * count >> 32));
}

float Random::Range(float min, float max) {
    // 24 bits fit a float exactly, so the largest draw gives exactly 1.
    return std::lerp(min, max, static_cast<float>(Next() >> 8) / 0xFFFFFF);
}

uint32_t Random::Next() {
    // SplitMix64: eight bytes of state, and neighbouring seeds give unrelated sequences.
    uint64_t mixed = _state += 0x9E3779B97F4A7C15;
    mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
    return static_cast<uint32_t>((mixed ^ mixed >> 31) >> 32);
}

}  // namespace engine
