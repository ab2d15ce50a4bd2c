/*
 * Shows a texture in a rectangle, whole or as a nine-slice, cut down to its fill share and, if
 * wanted, ringed in white. A path goes through FieldsChanged, which starts a load that ends in
 * Show; a texture that is handed over goes to Show at once. Painting settles the area first, then
 * cuts it and maps what remains back to shares of the texture. A load is due only while _picture
 * and _requested differ.
 */
#include "engine/ui/paint/Image.h"

#include "engine/draw/textures/Texture.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Painter.h"

namespace engine {

COMPONENT(Image)

namespace {

// The smaller ratio decides, so neither side sticks out. A 50 by 50 picture in an area of 200 by
// 100 has the ratios 4 and 2, and becomes 100 by 100 around the middle.
Rect FitInto(const Rect& area, Vec2 size) {
    const Vec2 ratios = area.Size() / size;
    const Vec2 half = size * std::min(ratios.x, ratios.y) / 2.0f;
    return {area.Center() - half, area.Center() + half};
}

/// The four lines in each direction that cut a rectangle into nine.
std::array<Vec2, 4> Cuts(const Rect& rect, Vec2 low, Vec2 high) {
    return {rect.Min, rect.Min + low, rect.Max - high, rect.Max};
}

Rect CellOf(const std::array<Vec2, 4>& cuts, int column, int row) {
    return {{cuts[column].x, cuts[row].y}, {cuts[column + 1].x, cuts[row + 1].y}};
}

}  // namespace

void Image::Created() {
    Graphic::Created();
    FieldsChanged();
}

void Image::SetPicture(std::string_view path) {
    if (path.empty())
        return SetTexture(nullptr);
    _picture = path;
    FieldsChanged();
}

void Image::SetTexture(Asset<Texture> texture) {
    // A load still under way would otherwise replace this texture when it ends. With both paths
    // empty, a later FieldsChanged leaves the texture alone.
    Assets::CancelLoad(this);
    _picture = _requested = "";
    Show(std::move(texture));
}

void Image::FieldsChanged() {
    // A change to any other field must not load the picture again.
    if (_picture == _requested)
        return;
    if (_picture.empty())
        return SetTexture(nullptr);
    _requested = _picture;
    Show(nullptr);
    LoadAsync<Texture>(this, _picture, [this](Asset<Texture> texture) { Show(std::move(texture)); }, {.Target = this});
}

void Image::Show(Asset<Texture> texture) {
    _texture = std::move(texture);
    InvalidateLayout();
}

void Image::SetNativeSize() {
    Frame().SetFits(Horizontal, true);
    Frame().SetFits(Vertical, true);
}

float Image::PreferredWidth() {
    if (!_texture)
        return 0;
    // Only a height that does not itself follow the picture can set the width; a picture of 200 by
    // 100 in a frame 50 high prefers 100.
    const bool followsHeight = KeepAspect && !IsSliced() && !Frame().Fits(Vertical);
    return _texture->Width() * (followsHeight ? Frame().Height() / _texture->Height() : 1);
}

float Image::PreferredHeight(float width) {
    if (!_texture)
        return 0;
    return _texture->Height() * (KeepAspect && !IsSliced() ? width / _texture->Width() : 1);
}

Rect Image::FilledPartOf(Rect area) const {
    const int axis = FillFrom == Side::Left || FillFrom == Side::Right ? Horizontal : Vertical;
    // With a FillAmount of 0.4, a side of 100 loses 60 at the end opposite FillFrom.
    const float empty = area.Size()[axis] * (1 - std::clamp(FillAmount, 0.0f, 1.0f));
    if (FillFrom == Side::Left || FillFrom == Side::Bottom)
        area.Max[axis] -= empty;
    else
        area.Min[axis] += empty;
    return area;
}

void Image::Paint(Painter& painter, const PaintState& state) {
    if (!_texture)
        return;
    const Rect area = KeepAspect && !IsSliced() ? FitInto(state.Area, _texture->Size()) : state.Area;
    // The outline is eight white copies, each shifted by Outline at steps of 45 degrees. They come
    // first so that the picture covers their middle.
    for (int degrees = 0; Outline > 0 && degrees < 360; degrees += 45) {
        const float angle = glm::radians(static_cast<float>(degrees));
        const Vec2 shift = Vec2(std::cos(angle), std::sin(angle)) * Outline;
        painter.InWhite([&] { PaintIn({area.Min + shift, area.Max + shift}, painter); });
    }
    PaintIn(area, painter);
}

void Image::PaintIn(const Rect& area, Painter& painter) const {
    const Rect filled = FilledPartOf(area);
    const auto draw = [&](const Rect& place, const Rect& part) {
        const Rect shown = Intersection(place, filled);
        if (!(shown.Size().x > 0 && shown.Size().y > 0))
            return;
        const auto shareAt = [&](Vec2 point) {
            // Positions are taken relative to the uncut place, so a partial fill crops the picture
            // and does not squeeze it.
            const Vec2 share = part.Min + (point - place.Min) / place.Size() * part.Size();
            return Vec2(Mirrored ? 1 - share.x : share.x, share.y);
        };
        painter.DrawPicture(shown, _texture, {shareAt(shown.Min), shareAt(shown.Max)});
    };

    const Rect whole{Vec2(0), Vec2(1)};
    if (!IsSliced())
        return draw(area, whole);
    // Mirroring flips the shares across the whole picture, so the left cells show its right border
    // and need that border's width.
    Insets slices = Slices;
    if (Mirrored)
        std::swap(slices.Left, slices.Right);
    // Borders shrink when they would overlap: 12 and 12 pixels in a width of 18 give 18 / 24 =
    // 0.75, so each is 9 wide. The lower bound of 1 avoids a division by zero.
    const Vec2 scale = glm::min(area.Size() / glm::max(slices.Sum(), 1.0f), SliceScale);
    const auto places = Cuts(area, slices.Low() * scale, slices.High() * scale);
    const auto parts = Cuts(whole, slices.Low() / _texture->Size(), slices.High() / _texture->Size());
    for (int cell = 0; cell < 9; ++cell)
        draw(CellOf(places, cell % 3, cell / 3), CellOf(parts, cell % 3, cell / 3));
}

}  // namespace engine
