#include "engine/draw/Atlas.h"

#include <algorithm>

#include <spdlog/spdlog.h>

namespace engine {
namespace {

constexpr int Levels = 5;
/// Cells begin and end on whole texels of the smallest level, and half such a texel around each picture repeats its
/// edge: so no level mixes neighbours.
constexpr int Grid = 1 << (Levels - 1);
constexpr int Gutter = Grid / 2;

constexpr int SheetWidth = 2048, FirstHeight = 576, GreatestHeight = 8192;
constexpr int64_t LongUnused = 600;

int DeviceLimit() {
    GLint limit = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &limit);
    return limit;
}

glm::ivec2 CellSize(glm::ivec2 picture) {
    return (picture + 2 * Gutter + Grid - 1) / Grid * Grid;
}

/// Pictures too large for a sheet come in at half their size, or less.
glm::ivec2 FittedSize(const Texture& picture, int sheetWidth) {
    glm::ivec2 size(picture.Width(), picture.Height());
    while (std::max(size.x, size.y) + 2 * Gutter > sheetWidth)
        size = (size + 1) / 2;
    return size;
}

Texture WithGutter(const Texture& picture) {
    const glm::ivec2 size = CellSize({picture.Width(), picture.Height()});
    std::vector<Pixel> pixels;
    pixels.reserve(static_cast<size_t>(size.x) * size.y);
    for (int y = 0; y < size.y; ++y) {
        const Pixel* row = &picture.Pixels()[std::clamp(y - Gutter, 0, picture.Height() - 1) * picture.Width()];
        pixels.insert(pixels.end(), Gutter, row[0]);
        pixels.insert(pixels.end(), row, row + picture.Width());
        pixels.insert(pixels.end(), size.x - Gutter - picture.Width(), row[picture.Width() - 1]);
    }
    return {picture.Name(), size.x, size.y, std::move(pixels)};
}

}  // namespace

Atlas::Atlas()
    : _longestSide(std::min(DeviceLimit(), GreatestHeight)),
      _sheet({std::min(SheetWidth, _longestSide), FirstHeight}, GL_RGBA8, Levels),
      _white(Texture::Paint("white", Grid, Grid, [](Vec2) { return Color{}; })) {
    Place(_white);
}

void Atlas::BeginFrame() {
    ++_frame;
    // Cells are never joined, so a sheet that is cut up into the wrong sizes starts anew.
    if (std::exchange(_hasOverflowed, false))
        Clear();
    Place(_white);
}

void Atlas::Clear() {
    _cells.clear();
    _shelves.clear();
    _cellOf.clear();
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

    Cell* cell = FindRoom(CellSize(FittedSize(*picture, _sheet.Size().x)));
    if (!cell) {
        if (!std::exchange(_hasWarned, true))
            spdlog::warn("One frame shows more pictures than the atlas holds: {} is left blank", picture->Name());
        _hasOverflowed = true;
        return Place(_white);
    }
    _cellOf.erase(std::exchange(cell->Key, picture.get()));
    _cellOf[cell->Key] = cell - _cells.data();
    cell->Picture = picture;
    cell->LastUsed = _frame;
    Upload(*cell, *picture);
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
    auto shelf = std::ranges::find_if(_shelves, [&](const Shelf& other) {
        return other.Height >= size.y && other.Height <= 3 * size.y && other.UsedWidth + size.x <= _sheet.Size().x;
    });
    if (shelf == _shelves.end()) {
        const int top = _shelves.empty() ? 0 : _shelves.back().Top + _shelves.back().Height;
        if (top + size.y > _sheet.Size().y)
            return nullptr;
        shelf = _shelves.insert(shelf, {top, size.y, 0});
    }
    shelf->UsedWidth += size.x;
    return &_cells.emplace_back(Cell{{shelf->UsedWidth - size.x, shelf->Top}, size});
}

bool Atlas::TryGrow() {
    if (_sheet.Size().y >= _longestSide)
        return false;
    const int height = std::min(_sheet.Size().y * 3 / 2 / Grid * Grid, _longestSide);
    const gl::Texture old = std::exchange(_sheet, gl::Texture({_sheet.Size().x, height}, GL_RGBA8, Levels));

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

void Atlas::Upload(Cell& cell, const Texture& picture) {
    if (FittedSize(picture, _sheet.Size().x) != glm::ivec2(picture.Size()))
        return Upload(cell, picture.Halved());
    const Vec2 corner(cell.At + Gutter);
    cell.Texels = {corner, corner + picture.Size()};
    Texture padded = WithGutter(picture);
    for (int level = 0; level < Levels; ++level, padded = padded.Halved())
        _sheet.Write(cell.At >> level, padded.Size(), padded.Pixels().data(), GL_RGBA, level);
}

}  // namespace engine
