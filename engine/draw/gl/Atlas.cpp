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
    return (picture + 2 * Gutter + Grid - 1) / Grid * Grid;
}

}  // namespace

Atlas::Atlas()
    : _longestPicture(Shelves::Width - 2 * Gutter),
      _shelves(FirstHeight, ShelfSlack),
      _sheet(_shelves.Size(), GL_RGBA8, Levels),
      _white(Texture::Paint("white", Grid, Grid, [](Vec2) { return Color{}; })) {
    Place(_white);
}

void Atlas::BeginFrame() {
    // Cells are never joined, so a sheet that is cut up into the wrong sizes starts anew.
    if (std::exchange(_hasOverflowed, false))
        StartAnew();
    ++_frame;
    Place(_white);
}

void Atlas::StartAnew() {
    if (std::ranges::all_of(_cells, [&](const Cell& cell) { return cell.LastUsed == _frame; })) {
        Vec2 largest(0);
        for (const Cell& cell : _cells)
            largest = glm::max(largest, cell.Texels.Size());
        _longestPicture = std::max(static_cast<int>(std::max(largest.x, largest.y)) - 1, Grid);
        spdlog::warn("One frame shows more pictures than the atlas holds: those above {} pixels are halved",
                     _longestPicture);
    }
    _cells.clear();
    _shelves.Clear();
    _cellOf.clear();
}

glm::ivec2 Atlas::FittedSize(glm::ivec2 size) const {
    while (std::max(size.x, size.y) > _longestPicture)
        size = (size + 1) / 2;
    return size;
}

Rect Atlas::Place(const Asset<Texture>& picture) {
    if (!picture)
        return Place(_white);
    // A new picture may have the address of one that is gone.
    if (const auto known = _cellOf.find(picture.get()); known != _cellOf.end()) {
        Cell& cell = _cells[known->second];
        if (!cell.Picture.expired()) {
            cell.LastUsed = _frame;
            return cell.Texels;
        }
        _cellOf.erase(std::exchange(cell.Key, nullptr));
    }

    Cell* cell = FindRoom(CellSize(FittedSize(picture->Size())));
    if (!cell) {
        _hasOverflowed = true;
        return Place(_white);
    }
    _cellOf.erase(std::exchange(cell->Key, picture.get()));
    _cellOf[cell->Key] = cell - _cells.data();
    cell->Picture = picture;
    cell->LastUsed = _frame;
    Upload(*cell, picture->Unpacked());
    return cell->Texels;
}

Atlas::Cell* Atlas::FindRoom(glm::ivec2 size) {
    if (Cell* cell = Reuse(size, LongUnused))
        return cell;
    do {
        if (Cell* cell = Append(size))
            return cell;
    } while (TryGrow());
    return Reuse(size, 1);
}

Atlas::Cell* Atlas::Reuse(glm::ivec2 size, int64_t unusedFrames) {
    const auto area = [](glm::ivec2 sides) { return sides.x * sides.y; };
    Cell* best = nullptr;
    for (Cell& cell : _cells) {
        const bool isFree = _frame - cell.LastUsed >= (cell.Picture.expired() ? 1 : unusedFrames);
        const bool suits = cell.Size.x >= size.x && cell.Size.y >= size.y && area(cell.Size) <= 2 * area(size);
        if (isFree && suits && (!best || cell.LastUsed < best->LastUsed))
            best = &cell;
    }
    return best;
}

Atlas::Cell* Atlas::Append(glm::ivec2 size) {
    const std::optional<glm::ivec2> at = _shelves.Take(size);
    return at ? &_cells.emplace_back(Cell{*at, size}) : nullptr;
}

bool Atlas::TryGrow() {
    if (!_shelves.TryGrow())
        return false;
    const gl::Texture old = std::exchange(_sheet, gl::Texture(_shelves.Size(), GL_RGBA8, Levels));

    GLint readBefore = 0;
    glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &readBefore);
    const gl::Name reader(glGenFramebuffers, glDeleteFramebuffers);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, reader);
    for (int level = 0; level < Levels; ++level) {
        glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, old.Id(), level);
        glCopyTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, 0, 0, old.Size().x >> level, old.Size().y >> level);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, readBefore);
    return true;
}

void Atlas::Upload(Cell& cell, const Bitmap& picture) {
    if (FittedSize(picture.Size()) != picture.Size())
        return Upload(cell, picture.Halved());
    const Vec2 corner(cell.At + Gutter);
    cell.Texels = {corner, corner + Vec2(picture.Size())};
    Bitmap padded = picture.Padded(Gutter, CellSize(picture.Size()));
    for (int level = 0; level < Levels; ++level, padded = padded.Halved())
        _sheet.Write(cell.At >> level, padded.Size(), padded.Pixels().data(), GL_RGBA, level);
}

}  // namespace engine
