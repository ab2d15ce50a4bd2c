#include "engine/draw/gl/PictureCells.h"

#include <utility>

namespace engine {

void PictureCells::Clear() {
    _shelves.Clear();
    _cells.clear();
    _cellOf.clear();
}

PictureCells::Cell* PictureCells::Find(const std::shared_ptr<const Texture>& picture, int halvings) {
    const auto known = _cellOf.find({picture.get(), halvings});
    if (known == _cellOf.end())
        return nullptr;
    Cell& cell = _cells[known->second];
    // A new picture may have the address of one that is gone.
    if (cell.Picture.expired()) {
        _cellOf.erase(known);
        cell.Held = {};
        return nullptr;
    }
    cell.LastUsed = _frame;
    return &cell;
}

PictureCells::Cell* PictureCells::Take(glm::ivec2 size, int64_t unusedFrames,
                                       const std::shared_ptr<const Texture>& picture, int halvings) {
    Cell* cell = FindUnused(size, unusedFrames);
    if (!cell) {
        const std::optional<glm::ivec2> at = _shelves.Take(size);
        if (!at)
            return nullptr;
        cell = &_cells.emplace_back(Cell{*at, size});
    }
    _cellOf.erase(std::exchange(cell->Held, {picture.get(), halvings}));
    _cellOf[cell->Held] = cell - _cells.data();
    cell->Picture = picture;
    cell->LastUsed = _frame;
    return cell;
}

PictureCells::Cell* PictureCells::FindUnused(glm::ivec2 size, int64_t frames) {
    const auto area = [](glm::ivec2 sides) { return sides.x * sides.y; };
    Cell* best = nullptr;
    for (Cell& cell : _cells) {
        const bool isFree = _frame - cell.LastUsed >= (cell.Picture.expired() ? 1 : frames);
        const bool suits = cell.Size.x >= size.x && cell.Size.y >= size.y && area(cell.Size) <= 2 * area(size);
        if (isFree && suits && (!best || cell.LastUsed < best->LastUsed))
            best = &cell;
    }
    return best;
}

std::optional<Vec2> PictureCells::LargestOfAllInUse() const {
    Vec2 largest(0);
    for (const Cell& cell : _cells) {
        if (cell.LastUsed != _frame)
            return std::nullopt;
        largest = glm::max(largest, cell.Texels.Size());
    }
    return largest;
}

}  // namespace engine
