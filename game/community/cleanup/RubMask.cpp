#include "game/community/cleanup/RubMask.h"

#include <algorithm>

namespace game {
namespace {

glm::ivec2 MaskCellAt(Vec2 place) {
    return glm::clamp(place * float(RubMask::Side), 0.0f, RubMask::Side - 1.0f);
}

Vec2 MiddleOfMaskCell(int x, int y) {
    return (Vec2(x, y) + 0.5f) / float(RubMask::Side);
}

}  // namespace

RubMask::RubMask(const std::function<bool(Vec2)>& isDirty) {
    constexpr int Stride = 4;
    for (int cell = 0; cell < Side * Side; cell += Stride) {
        if (!isDirty || isDirty(MiddleOfMaskCell(cell % Side, cell / Side)))
            _samples.push_back(cell);
    }
}

std::vector<Vec2> RubMask::StampsAlong(Vec2 from, Vec2 to, float step) {
    const float length = glm::distance(from, to);
    std::vector<Vec2> stamps{from};
    for (float gone = step; gone + step < length; gone += step)
        stamps.push_back(from + (to - from) / length * gone);
    return stamps;
}

void RubMask::Stamp(Vec2 middle, Vec2 size) {
    constexpr float SoftRim = 0.3f;
    const Vec2 radius = size / 2.0f;
    const glm::ivec2 first = MaskCellAt(middle - radius), last = MaskCellAt(middle + radius);
    for (int y = first.y; y <= last.y; ++y) {
        for (int x = first.x; x <= last.x; ++x) {
            const float away = glm::length((MiddleOfMaskCell(x, y) - middle) / radius);
            uint8_t& cell = _cells[y * Side + x];
            cell = std::max(cell, static_cast<uint8_t>(std::clamp((1 - away) / SoftRim, 0.0f, 1.0f) * 255));
        }
    }
}

float RubMask::At(Vec2 place) const {
    const glm::ivec2 cell = MaskCellAt(place);
    return _cells[cell.y * Side + cell.x] / 255.0f;
}

bool RubMask::Reaches(float completionMark) const {
    const auto dirty = std::ranges::count_if(_samples, [this](int cell) { return _cells[cell] < 128; });
    return completionMark * _samples.size() > 0.9f * dirty;
}

}  // namespace game
