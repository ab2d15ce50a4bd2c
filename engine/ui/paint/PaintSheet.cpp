#include "engine/ui/paint/PaintSheet.h"

#include <algorithm>

#include "engine/ui/text/DistanceField.h"

namespace engine {
namespace {

/// Around each picture its edge is repeated, so that filtering never reaches a neighbour.
constexpr int Gutter = 1;
constexpr int ShelfStep = 8;
constexpr float ShelfSlack = 1.5f;
constexpr int64_t LongUnused = 120;

glm::ivec2 CellSize(glm::ivec2 picture) {
    const glm::ivec2 size = picture + 2 * Gutter;
    return {size.x, (size.y + ShelfStep - 1) / ShelfStep * ShelfStep};
}

}  // namespace

/// The sheet is as large as it may be from the start: to copy a full one into a larger one would take several frames'
/// time, while what is never written to costs next to nothing.
PaintSheet::PaintSheet() : _cells(Shelves::Width, ShelfSlack) {
    while (_cells.TryGrow()) {
    }
    _texture = gl::Texture(_cells.Size());
}

std::optional<Rect> PaintSheet::Place(const DistanceField& glyph) {
    if (const auto known = _glyphs.find(glyph.Id); known != _glyphs.end())
        return known->second;

    const glm::ivec2 size(glyph.Width, glyph.Height);
    const std::optional<glm::ivec2> at = _cells.TakeForGood(CellSize(size));
    if (!at)
        return std::nullopt;
    std::vector<Pixel> pixels;
    pixels.reserve(glyph.Values.size());
    for (const uint8_t distance : glyph.Values)
        pixels.emplace_back(0, 0, 0, distance);
    return _glyphs[glyph.Id] = Write(*at, Bitmap(size, std::move(pixels)));
}

std::optional<Rect> PaintSheet::Place(const Asset<Texture>& picture, int halvings) {
    if (const PictureCells::Cell* known = _cells.Find(picture, halvings))
        return known->Texels;

    Bitmap smaller = picture->Unpacked();
    for (int i = 0; i < halvings || std::max(smaller.Width(), smaller.Height()) + 2 * Gutter > Shelves::Width; ++i)
        smaller = smaller.Halved();
    for (const int64_t unusedFrames : {LongUnused, int64_t{1}}) {
        if (PictureCells::Cell* cell = _cells.Take(CellSize(smaller.Size()), unusedFrames, picture, halvings))
            return cell->Texels = Write(cell->At, smaller);
    }
    return std::nullopt;
}

Rect PaintSheet::Write(glm::ivec2 at, const Bitmap& picture) {
    const glm::ivec2 size = picture.Size() + 2 * Gutter;
    _texture.Write(at, size, picture.Padded(Gutter, size).Pixels().data());
    return Rect{at + Gutter, at + size - Gutter};
}

void PaintSheet::MakeRoom() {
    _cells.Clear();
    _glyphs.clear();
}

}  // namespace engine
