/*
 * Packs glyphs and pictures into one texture and remembers where each went, so that a second
 * request costs only a lookup. Add finds room on shelves, which are rows of similar height stacked
 * from zero upwards, and writes the pixels there. If nothing fits, Place returns nothing and
 * remembers nothing; after MakeRoom the same request can succeed.
 */
#include "engine/ui/PaintSheet.h"

#include <algorithm>

#include "engine/ui/DistanceField.h"

namespace engine {
namespace {

constexpr int FirstSide = 2048, LargestSide = 4096;
constexpr int FramesThatAreSoon = 120;
/// Around each picture its edge is repeated, so that filtering never reaches a neighbour.
constexpr int Gutter = 1;
constexpr int ShelfStep = 8;

std::vector<Pixel> WithGutter(const Texture& picture) {
    std::vector<Pixel> pixels;
    pixels.reserve((picture.Width() + 2 * Gutter) * (picture.Height() + 2 * Gutter));
    for (int y = -Gutter; y < picture.Height() + Gutter; ++y) {
        // Rows beyond the picture are clamped to its first or last one, which repeats the edge
        // above and below.
        const Pixel* row = &picture.Pixels()[std::clamp(y, 0, picture.Height() - 1) * picture.Width()];
        pixels.insert(pixels.end(), Gutter, row[0]);
        pixels.insert(pixels.end(), row, row + picture.Width());
        pixels.insert(pixels.end(), Gutter, row[picture.Width() - 1]);
    }
    return pixels;
}

}  // namespace

// The count starts at the limit, so the first time the sheet is full it is emptied without
// growing.
PaintSheet::PaintSheet() : _texture(glm::ivec2(FirstSide)), _framesSinceFull(FramesThatAreSoon) {}

std::optional<Rect> PaintSheet::Place(const DistanceField& glyph) {
    if (const auto known = _glyphs.find(glyph.Id); known != _glyphs.end())
        return known->second;

    std::vector<Pixel> pixels;
    pixels.reserve(glyph.Values.size());
    for (const uint8_t distance : glyph.Values)
        pixels.emplace_back(0, 0, 0, distance);
    const std::optional<Rect> texels = Add(Texture("glyph", glyph.Width, glyph.Height, std::move(pixels)));
    if (texels)
        _glyphs[glyph.Id] = *texels;
    return texels;
}

std::optional<Rect> PaintSheet::Place(const Asset<Texture>& picture, int halvings) {
    // A new picture may have the address of one that is gone.
    const std::pair key(picture.get(), halvings);
    if (const auto known = _pictures.find(key); known != _pictures.end() && !known->second.Picture.expired())
        return known->second.Texels;

    std::optional<Texture> smaller;
    const auto current = [&]() -> const Texture& { return smaller ? *smaller : *picture; };
    // Measured against the first side, not the present one, so that the picture fits even an empty
    // sheet that never grew. A side of 2048 needs 2050 with its gutters and is halved.
    for (int i = 0; i < halvings || std::max(current().Width(), current().Height()) + 2 * Gutter > FirstSide; ++i)
        smaller = current().Halved();
    const std::optional<Rect> texels = Add(current());
    if (texels)
        _pictures[key] = {picture, *texels};
    return texels;
}

std::optional<Rect> PaintSheet::Add(const Texture& picture) {
    const glm::ivec2 size = glm::ivec2(picture.Size()) + 2 * Gutter;
    const std::optional<glm::ivec2> at = FindRoom(size);
    if (!at)
        return std::nullopt;
    _texture.Write(*at, size, WithGutter(picture).data());
    // The gutter is left out of the answer, so quads show only the picture itself.
    return Rect{*at + Gutter, *at + size - Gutter};
}

std::optional<glm::ivec2> PaintSheet::FindRoom(glm::ivec2 size) {
    // Rounded up to the shelf step, so that nearly equal heights share a shelf: 21 becomes 24.
    const int height = (size.y + ShelfStep - 1) / ShelfStep * ShelfStep;
    auto shelf = std::ranges::find_if(_shelves, [&](const Shelf& other) {
        // A shelf may be up to half as high again as needed: a height of 24 accepts shelves from
        // 24 to 36.
        return other.Height >= height && other.Height <= height * 3 / 2 &&
               other.UsedWidth + size.x <= _texture.Size().x;
    });
    if (shelf == _shelves.end()) {
        const int top = _shelves.empty() ? 0 : _shelves.back().Top + _shelves.back().Height;
        if (top + height > _texture.Size().y)
            return std::nullopt;
        // The iterator is the end here, so shelves stay in order and the last one is the topmost.
        shelf = _shelves.insert(shelf, {top, height, 0});
    }
    return glm::ivec2(std::exchange(shelf->UsedWidth, shelf->UsedWidth + size.x), shelf->Top);
}

void PaintSheet::MakeRoom() {
    GLint deviceLimit = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &deviceLimit);
    // Filling up again within 120 frames means that the sheet is too small for what is in use;
    // otherwise emptying it is enough.
    if (std::exchange(_framesSinceFull, 0) < FramesThatAreSoon &&
        _texture.Size().x < std::min(LargestSide, deviceLimit))
        _texture = gl::Texture(_texture.Size() * 2);
    // Rectangles handed out before no longer hold from here on, so whatever still uses them must
    // be drawn before this call.
    _shelves.clear();
    _glyphs.clear();
    _pictures.clear();
}

}  // namespace engine
