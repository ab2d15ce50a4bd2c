#include "engine/draw/gl/Shelves.h"

#include <algorithm>
#include <utility>

#include "engine/draw/gl/Gl.h"

namespace engine {
namespace {

constexpr int GreatestHeight = 4096;
/// The height grows in such steps, so that it stays whole in every mipmap.
constexpr int HeightStep = 64;

}  // namespace

std::optional<glm::ivec2> Shelves::Take(glm::ivec2 size) {
    const auto find = [&](float slack) {
        return std::ranges::find_if(_shelves, [&](const Shelf& other) {
            return other.Height >= size.y && other.Height <= slack * size.y && other.UsedWidth + size.x <= Width;
        });
    };
    auto shelf = find(_slack);
    if (shelf == _shelves.end()) {
        const int top = _shelves.empty() ? 0 : _shelves.back().Top + _shelves.back().Height;
        if (top + size.y <= _height)
            shelf = _shelves.insert(shelf, {top, size.y, 0});
        else if (shelf = find(static_cast<float>(_height)); shelf == _shelves.end())
            return std::nullopt;
    }
    return glm::ivec2(std::exchange(shelf->UsedWidth, shelf->UsedWidth + size.x), shelf->Top);
}

bool Shelves::TryGrow() {
    GLint deviceLimit = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &deviceLimit);
    const int grown = std::min({_height * 3 / 2 / HeightStep * HeightStep, GreatestHeight, deviceLimit});
    return std::exchange(_height, grown) < grown;
}

}  // namespace engine
