#pragma once

#include <optional>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

/// Shares out the room of a texture that many pictures lie on: side by side, on shelves of about their height.
class Shelves {
public:
    /// Every device takes a texture of this width, and of this height.
    static constexpr int Width = 2048;

    /// A picture stands on a shelf that is up to `slack` times as high as itself, and on any when there is no room for
    /// another.
    Shelves(int height, float slack) : _height(height), _slack(slack) {}

    glm::ivec2 Size() const { return {Width, _height}; }
    /// The top left of a free place of that size, if there is one.
    std::optional<glm::ivec2> Take(glm::ivec2 size);
    /// Adds about half of the height, unless it is as high as it may be. All places stay where they are.
    bool TryGrow();
    void Clear() { _shelves.clear(); }

private:
    struct Shelf {
        int Top, Height, UsedWidth;
    };

    int _height;
    float _slack;
    std::vector<Shelf> _shelves;
};

}  // namespace engine
