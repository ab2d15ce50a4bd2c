/*
 * Packs pictures into the cells of one texture, with their smaller levels. `Place` finds a picture
 * or takes a cell for it, if need be by growing the texture, and falls back on a white spot. Such
 * a failure is only noted: the next `BeginFrame` clears the cells and may lower the longest side
 * allowed, so it must run before the frame's first `Place`.
 */
#include "engine/draw/gl/Atlas.h"

#include <algorithm>

#include <spdlog/spdlog.h>

namespace engine {
namespace {

constexpr int Levels = 5;
/// Cells begin and end on whole texels of the smallest level, and half such a texel around each picture repeats its
/// edge: so no level mixes neighbours.
constexpr int Grid = 1 << (Levels - 1);
constexpr int Gutter = Grid / 2;

constexpr int FirstHeight = 576;
constexpr float ShelfSlack = 3;
constexpr int64_t LongUnused = 600;

glm::ivec2 CellSize(glm::ivec2 picture) {
    // Adds both gutters and rounds up to the grid: 100 texels become 116, then 128.
    return (picture + 2 * Gutter + Grid - 1) / Grid * Grid;
}

}  // namespace

Atlas::Atlas()
    : _longestPicture(Shelves::Width - 2 * Gutter),
      _cells(FirstHeight, ShelfSlack),
      _sheet(_cells.Size(), GL_RGBA8, Levels),
      _white(Texture::Paint("white", Grid, Grid, [](Vec2) { return Color{}; })) {
    Place(_white);
}

void Atlas::BeginFrame() {
    // Cells are never joined, so a sheet that is cut up into the wrong sizes starts anew.
    if (std::exchange(_hasOverflowed, false))
        StartAnew();
    _cells.BeginFrame();
    // The cells may just have been cleared, and `Place` falls back on white, so it goes in before
    // other pictures take the room.
    Place(_white);
}

void Atlas::StartAnew() {
    if (const std::optional<Vec2> largest = _cells.LargestOfAllInUse()) {
        // One below the longest side in use, so that a picture of 512 exceeds the limit of 511 and
        // goes in at 256. White, `Grid` texels wide, stays whole.
        _longestPicture = std::max(static_cast<int>(std::max(largest->x, largest->y)) - 1, Grid);
        spdlog::warn("One frame shows more pictures than the atlas holds: those above {} pixels are halved",
                     _longestPicture);
    }
    _cells.Clear();
}

glm::ivec2 Atlas::FittedSize(glm::ivec2 size) const {
    // Rounds up, so a side of 1 stays 1.
    while (std::max(size.x, size.y) > _longestPicture)
        size = (size + 1) / 2;
    return size;
}

Rect Atlas::Place(const Asset<Texture>& picture) {
    if (!picture)
        return Place(_white);
    if (const PictureCells::Cell* known = _cells.Find(picture))
        return known->Texels;

    const glm::ivec2 size = CellSize(FittedSize(picture->Size()));
    // First comes the room of pictures unused for long, then a larger sheet, and last, with 1 in
    // place of 600, that of pictures hardly out of use.
    PictureCells::Cell* cell = _cells.Take(size, LongUnused, picture);
    while (!cell && TryGrow())
        cell = _cells.Take(size, LongUnused, picture);
    if (!cell)
        cell = _cells.Take(size, 1, picture);
    if (!cell) {
        _hasOverflowed = true;
        return Place(_white);
    }
    Upload(*cell, picture->Unpacked());
    return cell->Texels;
}

bool Atlas::TryGrow() {
    if (!_cells.TryGrow())
        return false;
    const gl::Texture old = std::exchange(_sheet, gl::Texture(_cells.Size(), GL_RGBA8, Levels));

    // The copy needs the read binding, which a caller may be using, so it is put back afterwards.
    GLint readBefore = 0;
    glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &readBefore);
    const gl::Name reader(glGenFramebuffers, glDeleteFramebuffers);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, reader);
    // The new sheet is bound since it was made. All texels keep their places, so rects given out
    // before stay right.
    for (int level = 0; level < Levels; ++level) {
        glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, old.Id(), level);
        glCopyTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, 0, 0, old.Size().x >> level, old.Size().y >> level);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, readBefore);
    return true;
}

void Atlas::Upload(PictureCells::Cell& cell, const Bitmap& picture) {
    if (FittedSize(picture.Size()) != picture.Size())
        return Upload(cell, picture.Halved());
    const Vec2 corner(cell.At + Gutter);
    cell.Texels = {corner, corner + Vec2(picture.Size())};
    Bitmap padded = picture.Padded(Gutter, CellSize(picture.Size()));
    // Cells lie on multiples of 16, so their corners are still whole texels at level 4.
    for (int level = 0; level < Levels; ++level, padded = padded.Halved())
        _sheet.Write(cell.At >> level, padded.Size(), padded.Pixels().data(), GL_RGBA, level);
}

}  // namespace engine
