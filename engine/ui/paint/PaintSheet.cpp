#include "engine/ui/paint/PaintSheet.h"

#include <algorithm>

#include "engine/ui/text/DistanceField.h"

namespace engine {
namespace {

/// Enough for any window. To grow takes several frames' time, and the letters and icons must all come in again.
constexpr int FirstHeight = 2048;
constexpr int FramesThatAreSoon = 30;
/// Around each picture its edge is repeated, so that filtering never reaches a neighbour.
constexpr int Gutter = 1;
constexpr int ShelfStep = 8;
constexpr float ShelfSlack = 1.5f;

}  // namespace

PaintSheet::PaintSheet()
    : _shelves(FirstHeight, ShelfSlack), _texture(_shelves.Size()), _framesSinceFull(FramesThatAreSoon) {}

std::optional<Rect> PaintSheet::Place(const DistanceField& glyph) {
    if (const auto known = _glyphs.find(glyph.Id); known != _glyphs.end())
        return known->second;

    std::vector<Pixel> pixels;
    pixels.reserve(glyph.Values.size());
    for (const uint8_t distance : glyph.Values)
        pixels.emplace_back(0, 0, 0, distance);
    const std::optional<Rect> texels = Add(Bitmap({glyph.Width, glyph.Height}, std::move(pixels)));
    if (texels)
        _glyphs[glyph.Id] = *texels;
    return texels;
}

std::optional<Rect> PaintSheet::Place(const Asset<Texture>& picture, int halvings) {
    // A new picture may have the address of one that is gone.
    const std::pair key(picture.get(), halvings);
    if (const auto known = _pictures.find(key); known != _pictures.end() && !known->second.Picture.expired())
        return known->second.Texels;

    Bitmap smaller = picture->Unpacked();
    for (int i = 0; i < halvings || std::max(smaller.Width(), smaller.Height()) + 2 * Gutter > Shelves::Width; ++i)
        smaller = smaller.Halved();
    const std::optional<Rect> texels = Add(smaller);
    if (texels)
        _pictures[key] = {picture, *texels};
    return texels;
}

std::optional<Rect> PaintSheet::Add(const Bitmap& picture) {
    const glm::ivec2 size = picture.Size() + 2 * Gutter;
    const std::optional<glm::ivec2> at = _shelves.Take({size.x, (size.y + ShelfStep - 1) / ShelfStep * ShelfStep});
    if (!at)
        return std::nullopt;
    _texture.Write(*at, size, picture.Padded(Gutter, size).Pixels().data());
    return Rect{*at + Gutter, *at + size - Gutter};
}

void PaintSheet::MakeRoom() {
    if (std::exchange(_framesSinceFull, 0) < FramesThatAreSoon && _shelves.TryGrow()) {
        // Together, the two would need more memory than any frame.
        _texture = {};
        _texture = gl::Texture(_shelves.Size());
    }
    _shelves.Clear();
    _glyphs.clear();
    _pictures.clear();
}

}  // namespace engine
