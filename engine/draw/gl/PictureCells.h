#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/draw/gl/Shelves.h"

namespace engine {

class Texture;

/// Which pictures stand where on a texture's shelves. The room of pictures that are gone or unused goes to new ones.
class PictureCells {
public:
    /// A picture, and how often it has been halved.
    using Key = std::pair<const Texture*, int>;

    struct Cell {
        glm::ivec2 At, Size;
        Key Held;
        std::weak_ptr<const Texture> Picture;
        Rect Texels;  ///< the picture itself, without what lies around it
        int64_t LastUsed = 0;
    };

    PictureCells(int height, float slack) : _shelves(height, slack) {}

    void BeginFrame() { ++_frame; }
    glm::ivec2 Size() const { return _shelves.Size(); }
    /// Makes the texture higher, unless it is as high as it may be. All cells stay where they are.
    bool TryGrow() { return _shelves.TryGrow(); }
    void Clear();

    /// The cell of a picture, which is in use from now on. Null if the picture has none.
    Cell* Find(const std::shared_ptr<const Texture>& picture, int halvings = 0);
    /// A cell for a picture that has none: a free one, or that of another picture that wasn't used for `unusedFrames`.
    Cell* Take(glm::ivec2 size, int64_t unusedFrames, const std::shared_ptr<const Texture>& picture, int halvings = 0);
    /// Takes room that is kept until `Clear`.
    std::optional<glm::ivec2> TakeForGood(glm::ivec2 size) { return _shelves.Take(size); }

    /// The largest width and the largest height of all pictures, if all of them are in use now; empty if one isn't.
    std::optional<Vec2> LargestOfAllInUse() const;

private:
    Cell* FindUnused(glm::ivec2 size, int64_t frames);

    Shelves _shelves;
    std::vector<Cell> _cells;
    std::map<Key, size_t> _cellOf;
    int64_t _frame = 0;
};

}  // namespace engine
