/*
 * Turns shapes, pictures and letters into quads, and collects these in batches that are drawn at
 * the end of PaintCanvases, or sooner when the sheet is full. Before a graphic paints, its state
 * and colour are copied into the painter, where all drawing calls read them. Pictures and glyphs
 * must be on the sheet before their quads are made, as the quads hold texel positions. Colours are
 * multiplied by their opacity before they go into a vertex, as the blending expects.
 */
#include "engine/ui/paint/Painter.h"

#include <numbers>

#include "engine/core/Errors.h"
#include "engine/ui/CanvasWalk.h"
#include "engine/ui/paint/PaintSheet.h"
#include "engine/ui/paint/QuadBatches.h"
#include "engine/ui/text/Font.h"

namespace engine {
namespace {

using Kind = QuadBatches::Kind;

/// Contours fade over so many pixels.
constexpr float ContourSoftness = 1.1f;
/// A smooth step this many times as wide as a shadow's blur is as steep as the bell curve that is meant.
constexpr float ShadowSoftness = 1.9f;
/// Beyond this many texels a pixel, a picture is taken at half its size.
constexpr float DensestTexels = 1.7f;

// The weights add up to 1, so white stays white when greyed.
const Vec3 Luminance(0.299f, 0.587f, 0.114f);

// Adding a half rounds to the nearest byte: 0.5 becomes 128. Values out of range are clamped
// first, as the cast would not do it.
Pixel ToBytes(Vec4 value) {
    const auto byte = [](float share) { return uint8_t(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); };
    return {byte(value.r), byte(value.g), byte(value.b), byte(value.a)};
}

Rect Shrunk(const Rect& rect, Vec2 by) {
    return {rect.Min + by, rect.Max - by};
}

/// The texels under a part of a picture, which is given in shares from its bottom left.
Rect TexelsOf(const Rect& picture, const Rect& part) {
    // Texels count downwards and shares upwards, hence the negative height. The result's Min.y is
    // the larger one: for texels 10 to 20, the whole part runs from 20 to 10.
    const Vec2 bottomLeft(picture.Min.x, picture.Max.y), size = picture.Size() * Vec2(1, -1);
    return {bottomLeft + part.Min * size, bottomLeft + part.Max * size};
}

Vec3 Greyed(Color color, float greyscale) {
    const Vec3 own(color.R, color.G, color.B);
    return glm::mix(own, Vec3(glm::dot(own, Luminance)), greyscale);
}

// No radius may exceed half the shorter side, or opposite corners would overlap; an area of 100 by
// 20 allows 10 at most.
Vec4 FittedRadii(const Rect& area, Vec4 radii) {
    return glm::clamp(radii, 0.0f, std::max(std::min(area.Size().x, area.Size().y) / 2, 0.0f));
}

/// The upright rectangle that keeps a distance from the contour of a rounded one.
Rect Interior(const Rect& area, Vec4 radii, float distance) {
    // The largest radius serves all corners. The inset is where the arc, moved inwards by the
    // distance, crosses the diagonal: a radius of 20 and a distance of 2 give 20 - 18 / 1.414,
    // about 7.3. A radius below the distance counts as the distance, which is then the inset.
    const float radius = std::max({radii[0], radii[1], radii[2], radii[3], distance});
    return Shrunk(area, Vec2(radius - (radius - distance) / std::numbers::sqrt2_v<float>));
}

}  // namespace

struct Painter::Device {
    struct PlacedLetter {
        const TextLayout::Letter* Letter;
        Rect Area;  // in ems
        Rect Texels;
    };

    QuadBatches Batches;
    PaintSheet Sheet;
    // The letters of the text that is being drawn.
    std::vector<PlacedLetter> Letters;
    // Kept between calls, like Letters, so that their memory is used again.
    std::vector<Quad> Quads;
};

/// A shape or its shadow. Only the rim of a large one pays for the rounding; the inside is a plain quad.
class Painter::RoundedRectangle {
public:
    RoundedRectangle(Painter& painter, Rect area, const ShapeStyle& shape, float softness)
        : _batches(painter._device->Batches),
          _state(painter._state),
          _area(area),
          _radii(FittedRadii(area, shape.Radius)),
          _edgeWidth(shape.Edge.Width),
          _softness(softness),
          _top(painter.Shade(shape.Fill.Top)),
          _bottom(painter.Shade(shape.Fill.Bottom)),
          _edge(ToBytes(painter.Shade(shape.Edge.Ink))) {}

    void Draw() const {
        // The edge and the inner half of the fade must stay in the rim, because the inside is
        // drawn with the fill alone.
        const Rect inside = IfWorthSparing(Interior(_area, _radii, _edgeWidth + _softness / 2));
        ForEachPartOfOneRadius([&](const Rect& part, float radius) {
            ForEachPartAround(part, inside, [&](const Rect& rim) { Add(Kind::Rounded, rim, radius); });
        });
        // A shape without a fill, such as a bare frame, spares its inside altogether. Opaque needs
        // both ends of the gradient at full opacity.
        if (AreaOf(inside) > 0 && (_top.a > 0 || _bottom.a > 0))
            Add(_top.a >= 1 && _bottom.a >= 1 ? Kind::Opaque : Kind::Translucent, inside, 0);
    }

private:
    /// A turned shape stays in one piece: rounding would open gaps between its parts.
    Rect IfWorthSparing(const Rect& part) const {
        // An empty result makes Draw skip the plain quad and leaves the whole shape to the rounded
        // parts.
        const bool isUpright = _state.ToPixels.X.y == 0 && _state.ToPixels.Y.x == 0;
        const float pixels = AreaOf(part) * std::abs(_state.ToPixels.X.x * _state.ToPixels.Y.y);
        return isUpright && pixels >= SmallestSparedArea ? part : Rect{};
    }

    template <class Visit>
    void ForEachPartOfOneRadius(Visit visit) const {
        // The fade lies half outside the contour, so the quads must reach that much further than
        // the area.
        const Rect all = Shrunk(_area, Vec2(-_softness / 2));
        if (_radii == Vec4(_radii[0]))
            return visit(all, _radii[0]);
        const Vec2 center = all.Center();
        // The radii go clockwise from the top left. Each quarter has one radius, as a quad carries
        // only one.
        visit({{all.Min.x, center.y}, {center.x, all.Max.y}}, _radii[0]);
        visit({center, all.Max}, _radii[1]);
        visit({{center.x, all.Min.y}, {all.Max.x, center.y}}, _radii[2]);
        visit({all.Min, center}, _radii[3]);
    }

    // The height is measured in the whole area, not the part, so the gradient runs on without a
    // seam from one part to the next.
    Pixel FillAt(float y) const { return ToBytes(glm::mix(_bottom, _top, InverseLerp(_area.Min.y, _area.Max.y, y))); }

    void Add(Kind kind, const Rect& part, float radius) const {
        // Lengths are counted from the middle of the area in units of the softness, so the fade is
        // one unit wide at any scale. The numbers hold the half size less the radius, the radius,
        // and the radius of the edge's inner contour.
        const Rect points{(part.Min - _area.Center()) / _softness, (part.Max - _area.Center()) / _softness};
        const Vec4 numbers = Vec4(_area.Size() / 2.0f - radius, radius, radius - _edgeWidth) / _softness;
        Quad quad =
            QuadOf(_state.ToPixels, part, points, {.Main = FillAt(part.Min.y), .Second = _edge, .Numbers = numbers});
        // The last two corners are the upper ones, so they take the fill at the part's top.
        quad[2].Main = quad[3].Main = FillAt(part.Max.y);
        _batches.Add(kind, quad, _state.Clip);
    }

    QuadBatches& _batches;
    const PaintState& _state;
    Rect _area;
    Vec4 _radii;
    float _edgeWidth, _softness;
    Vec4 _top, _bottom;
    Pixel _edge;
};

Painter::Painter() : _device(std::make_unique<Device>()) {}

Painter::~Painter() = default;

void Painter::PaintCanvases(std::span<Canvas* const> canvases, DrawStatistics& statistics) {
    _device->Sheet.BeginFrame();
    // Kept because a full sheet forces a draw in the midst of painting, which must be counted too.
    _statistics = &statistics;
    const GraphicVisitor paint = [this](Graphic& graphic, const PaintState& state) {
        _state = state;
        _color = graphic.GetColor().WithAlpha(graphic.Alpha() * state.Opacity);
        Guarded("Painting the interface", [&] { graphic.Paint(*this, state); });
    };
    for (const Canvas* canvas : canvases)
        VisitGraphics(*canvas, paint);
    _device->Batches.Draw(_device->Sheet.Pixels(), statistics);
}

void Painter::Turn(float degrees, Vec2 about) {
    const Vec2 right(std::cos(glm::radians(degrees)), std::sin(glm::radians(degrees)));
    Affine turn{right, {-right.y, right.x}};
    // This origin keeps the given point in place. For 90 degrees about (10, 0), the point turns to
    // (0, 10), and the origin (10, -10) brings it back.
    turn.Origin = about - turn.Direction(about);
    // The turn stands on the right, so it happens in the node's space before the map to pixels,
    // and nested turns add up.
    _state.ToPixels = _state.ToPixels * turn;
}

// The root of the area scale, which a turn does not change; a map that stretches by 4 and 1 counts
// as 2.
float Painter::PixelsPerUnit() const {
    const Affine& map = _state.ToPixels;
    return std::sqrt(std::abs(map.X.x * map.Y.y - map.X.y * map.Y.x));
}

// The light is added after the tint and capped at 1. InWhite relies on this: a black tint with
// full light gives white at the unchanged opacity.
Vec4 Painter::Shade(Color color) const {
    const Vec3 lit = glm::min(Greyed(color, _state.Greyscale) * Vec3(_color.ToVec4()) + _state.AddedLight, 1.0f);
    return Vec4(lit, 1) * (color.A * _color.A);
}

// Batches that wait hold texel positions on the sheet, so they must be drawn before its cells are
// given to others.
void Painter::MakeRoomOnSheet() {
    _device->Batches.Draw(_device->Sheet.Pixels(), *_statistics);
    _device->Sheet.MakeRoom();
}

void Painter::DrawShape(Rect area, const ShapeStyle& shape) {
    if (AreaOf(area) == 0)
        return;
    // The softness is a width in pixels, here turned into units, so contours look equally sharp at
    // any scale.
    const float softness = ContourSoftness / PixelsPerUnit();
    if (const DropShadow& shadow = shape.Shadow; shadow.Ink.A > 0) {
        // The shadow shows through a fading shape, and would turn that muddy unless it faded sooner.
        const Color ink = shadow.Ink.WithAlpha(shadow.Ink.A * _color.A * _color.A);
        // Shade multiplies by the opacity once more, so the shadow fades with its cube: at an
        // opacity of 0.5, an eighth of it is left.
        const Vec2 drop(0, shadow.Drop);
        RoundedRectangle(*this, {area.Min - drop, area.Max - drop}, {shape.Radius, {ink, ink}},
                         std::max(softness, shadow.Blur * ShadowSoftness))
            .Draw();
    }
    RoundedRectangle(*this, area, shape, softness).Draw();
}

void Painter::DrawPicture(Rect area, const Asset<Texture>& picture, Rect part, Color tint) {
    if (!picture || AreaOf(area) == 0 || !Overlap(_state.ToPixels(area), _state.Clip))
        return;
    // Texels per pixel along each axis. At 256 texels over 64 pixels the density is 4, and two
    // halvings bring it to 1. The less dense axis decides, so neither gets blurred, and the
    // picture's width limits the number of halvings.
    const Vec2 density = glm::abs(part.Size()) * picture->Size() / (area.Size() * PixelsPerUnit());
    int halvings = 0;
    for (float texels = std::min({density.x, density.y, picture->Size().x}); texels > DensestTexels; texels /= 2)
        ++halvings;

    std::optional<Rect> texels;
    while (!(texels = _device->Sheet.Place(picture, halvings)))
        MakeRoomOnSheet();

    const float opacity = tint.A * _color.A;
    const Vec3 factor = Greyed(tint, _state.Greyscale) * Vec3(_color.ToVec4());
    // Main carries the light that is added, with the opacity as its alpha. Second carries the
    // tint, and its alpha is the greyscale, not an opacity.
    const QuadVertex vertex{.Main = ToBytes(Vec4(_state.AddedLight, 1) * opacity),
                            .Second = ToBytes({factor * opacity, _state.Greyscale}),
                            .Numbers = {1, 0, 0, 0}};
    _device->Batches.Add(Kind::Textured, QuadOf(_state.ToPixels, area, TexelsOf(*texels, part), vertex), _state.Clip);
}

// False means that the sheet is full and that Letters holds only a part of the text, so the caller
// must start over. Letters without a shape, such as blanks, are left out.
bool Painter::TryPlaceGlyphs(std::span<const TextLayout::Letter> letters) {
    _device->Letters.clear();
    for (const TextLayout::Letter& letter : letters) {
        if (!letter.Look || letter.Look->Field().Values.empty())
            continue;
        const DistanceField& field = letter.Look->Field();
        const std::optional<Rect> texels = _device->Sheet.Place(field);
        if (!texels)
            return false;
        _device->Letters.push_back({&letter, field.Area, TexelsOf(*texels, {Vec2(0), Vec2(1)})});
    }
    return true;
}

void Painter::AddLetterQuads(Vec2 origin, float thickening, Color ink, bool usesOwnInks) {
    constexpr float Outside = DistanceField::Outside, Span = Outside + DistanceField::Inside;
    const float pixelsPerUnit = PixelsPerUnit();
    const Pixel commonInk = ToBytes(Shade(ink));
    for (const auto& [letter, area, texels] : _device->Letters) {
        const float unitsPerTexel = letter->Size / DistanceField::TexelsPerEm;
        const float pixelsPerTexel = unitsPerTexel * pixelsPerUnit;
        // So many texels outside the contour the ink has faded, over one pixel. The quad ends there too.
        const float reach = std::min(thickening / unitsPerTexel + 0.5f / pixelsPerTexel, Outside);
        const float spare = std::max(Outside - reach - 0.5f, 0.0f);

        const Vec2 pen = origin + letter->Pen;
        const Rect box{pen + area.Min * letter->Size, pen + area.Max * letter->Size};
        const QuadVertex vertex{.Main = usesOwnInks && letter->Ink ? ToBytes(Shade(*letter->Ink)) : commonInk,
                                .Numbers = Vec4(Span, reach - Outside, 0, 0) * pixelsPerTexel};
        // What lies beyond the reach is trimmed from the quad and its texels alike, so the glyph
        // keeps its scale. The texels run backwards in height, hence the negative spare.
        _device->Quads.push_back(
            QuadOf(_state.ToPixels, Shrunk(box, Vec2(spare * unitsPerTexel)), Shrunk(texels, {spare, -spare}), vertex));
    }
}

void Painter::DrawLetters(std::span<const TextLayout::Letter> letters, const Lettering& lettering) {
    // All glyphs are placed before any quad is made, since making room forgets the ones placed so
    // far.
    if (!TryPlaceGlyphs(letters)) {
        MakeRoomOnSheet();
        TryPlaceGlyphs(letters);
    }
    _device->Quads.clear();
    if (const Stroke& outline = lettering.Outline; outline.Width > 0) {
        // Quads are added from back to front: the lowered outline, the outline, then the letters.
        // One pass for the whole text keeps an outline from covering its neighbour's face.
        if (lettering.Depth != 0)
            AddLetterQuads(lettering.Origin - Vec2(0, lettering.Depth), outline.Width, outline.Ink, false);
        AddLetterQuads(lettering.Origin, outline.Width, outline.Ink, false);
    }
    AddLetterQuads(lettering.Origin, 0, lettering.Ink, true);
    _device->Batches.Add(Kind::Textured, _device->Quads, _state.Clip);
}

}  // namespace engine
