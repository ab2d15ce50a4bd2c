#include "game/core/Grid.h"

#include <algorithm>
#include <cstdint>

namespace game {

Area Area::Intersection(const Area& other) const {
    const int left = std::max(X, other.X), bottom = std::max(Y, other.Y);
    const int64_t width = std::min(int64_t{X} + Width, int64_t{other.X} + other.Width) - left;
    const int64_t height = std::min(int64_t{Y} + Height, int64_t{other.Y} + other.Height) - bottom;
    if (width <= 0 || height <= 0)
        return {};
    return {left, bottom, static_cast<int>(width), static_cast<int>(height)};
}

std::vector<Point> Area::Tiles() const {
    std::vector<Point> tiles;
    for (int column = 0; column < Width; ++column) {
        for (int row = 0; row < Height; ++row)
            tiles.push_back({X + column, Y + row});
    }
    return tiles;
}

}  // namespace game
