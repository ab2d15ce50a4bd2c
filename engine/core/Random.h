#pragma once

#include <cstdint>

namespace engine {

/// A source of random numbers that gives the same sequence for the same seed on every machine.
class Random {
public:
    explicit Random(uint64_t seed) : _state(seed) {}

    /// The source for everything in play. Scenery that must look the same at each start makes one of its own.
    static Random& Shared();

    void Seed(uint64_t seed) { _state = seed; }

    /// A whole number from `min` to below `max`; `min` where there is nothing between.
    int Range(int min, int max);
    /// Any number from `min` to `max`, both included.
    float Range(float min, float max);
    bool Chance(float probability) { return Range(0, 1 << 24) < probability * (1 << 24); }

private:
    uint32_t Next();

    uint64_t _state;
};

}  // namespace engine
