#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

/// Where a finger has rubbed over a rectangle. Places and sizes are shares of that rectangle.
class RubMask {
public:
    static constexpr int Side = 256;

    /// The pixels of the screen at which a stroke is stamped. Its end is left to the next stroke.
    static std::vector<Vec2> StampsAlong(Vec2 from, Vec2 to);

    /// A round brush with a soft rim.
    void Stamp(Vec2 middle, Vec2 size);
    /// From 0, untouched, to 1.
    float At(Vec2 place) const;
    /// Whether less than `completionMark` / 0.9 of it is still dirty.
    bool Reaches(float completionMark) const;

private:
    std::vector<uint8_t> _cells = std::vector<uint8_t>(Side * Side);
};

}  // namespace game
