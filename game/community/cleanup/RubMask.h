#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

/// Remembers where a finger has rubbed over a rectangle. Places and sizes are shares of that rectangle.
class RubMask {
public:
    static constexpr int Side = 256;

    /// `isDirty` says where there is anything to rub away. Without it, that is everywhere.
    explicit RubMask(const std::function<bool(Vec2)>& isDirty = {});

    /// The points at which the brush is stamped for a stroke. The end of the stroke is left to the next stroke.
    static std::vector<Vec2> StampsAlong(Vec2 from, Vec2 to, float step);

    /// Rubs with a round brush that has a soft rim.
    void Stamp(Vec2 middle, Vec2 size);
    /// How much was rubbed away at a place, from 0 to 1.
    float At(Vec2 place) const;
    /// Whether the part of the dirt that is still there is less than `completionMark` / 0.9.
    bool Reaches(float completionMark) const;

private:
    std::vector<uint8_t> _cells = std::vector<uint8_t>(Side * Side);
    /// The cells by which the dirt is measured.
    std::vector<int> _samples;
};

}  // namespace game
