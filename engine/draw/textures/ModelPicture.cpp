#include "engine/draw/textures/ModelPicture.h"

#include <algorithm>
#include <array>

#include "engine/draw/textures/models/DepthMap.h"
#include "engine/draw/textures/models/Facets.h"
#include "engine/draw/textures/models/KeptPictures.h"
#include "engine/draw/textures/models/SoftLight.h"
#include "engine/draw/visuals/Shapes.h"
#include "engine/scene/ComponentClass.h"

namespace engine {

COMPONENT(PictureView)

namespace {

/// The edges are smooth because each pixel is the mean of so many spots across and down.
constexpr int Spots = 2;
/// So many rows are drawn at once. They fit into the processor's cache, which all rows of a portrait don't.
constexpr int StripRows = 16;
/// The longest side of a picture: the width of the widest sheet that pictures lie on.
constexpr int LongestSide = 2048;

/// The fields of a component on a template's root. The component itself is made on the frame thread only.
template <class Whole, class Record>
Record ReadFields(const Element& root, std::string_view tag) {
    Record record;
    const auto component = std::ranges::find(root.Children, tag, &Element::Tag);
    if (component == root.Children.end())
        return record;
    for (const Element::Attribute& attribute : (*component)->Attributes) {
        ForEachMember<Whole>([&](auto member) {
            if constexpr (requires { record.*member.pointer; }) {
                if (IsSameName(attribute.Name, member.name))
                    (*component)->ParseAttribute(attribute, record.*member.pointer);
            }
        });
    }
    return record;
}

Framing FramingOf(const Element& root) {
    const Framing framing = ReadFields<PictureView, Framing>(root, "Add.PictureView");
    if (framing.Side < 1 || framing.Side > LongestSide || framing.Roundness < 1)
        throw root.Error("PictureView", fmt::format("takes no picture of {} pixels a side", framing.Side));
    return framing;
}

class ModelPainter {
public:
    ModelPainter(const Facets& facets, const Framing& view, const Daylight& day)
        : _facets(facets),
          _side(view.Side),
          _hasGround(view.Shadow),
          _view(view.Width > 0 ? DistantView(view.ToEye, _side * Spots, view.At, view.Width)
                               : DistantView(view.ToEye, _side * Spots, facets.Points, 0.04f)),
          _light(facets, day, view.Shadow),
          _facetsInStrip((_side + StripRows - 1) / StripRows),
          _samples(_side + 1) {
        for (const Vec3& point : facets.Points)
            _corners.push_back(_view.ToPixels(point));
        for (uint32_t index = 0; index < facets.List.size(); ++index)
            Distribute(index);
    }

    Bitmap Paint() {
        std::vector<Pixel> pixels;
        pixels.reserve(static_cast<size_t>(_side) * _side);
        for (int y = 0; y < _side; ++y) {
            if (y % StripRows == 0)
                DrawStrip(y / StripRows);
            for (int x = 0; x < _side; ++x)
                pixels.push_back(PixelAt(x, y));
        }
        return {{_side, _side}, std::move(pixels)};
    }

private:
    /// Gives a facet to the strips in which it may show.
    void Distribute(uint32_t index) {
        const Facets::Facet& facet = _facets.List[index];
        if (glm::dot(facet.Normal, _view.ToEye()) <= Facets::EdgeOn)
            return;
        const auto [a, b, c] = CornersOf(facet);
        const auto stripOf = [](float y) { return static_cast<int>(std::floor(y / (StripRows * Spots))); };
        const int last = std::min(stripOf(std::max({a.y, b.y, c.y})), static_cast<int>(_facetsInStrip.size()) - 1);
        for (int strip = std::max(stripOf(std::min({a.y, b.y, c.y})), 0); strip <= last; ++strip)
            _facetsInStrip[strip].push_back(index);
    }

    void DrawStrip(int strip) {
        _map.Clear(strip * StripRows * Spots);
        for (const uint32_t index : _facetsInStrip[strip])
            _map.Draw(CornersOf(_facets.List[index]), index);
    }

    std::array<Vec3, 3> CornersOf(const Facets::Facet& facet) const {
        return {_corners[facet.Corners[0]], _corners[facet.Corners[1]], _corners[facet.Corners[2]]};
    }

    Pixel PixelAt(int x, int y) {
        struct Seen {
            uint32_t Facet;
            float Count = 0;
            Vec3 Middle{0};
        };
        std::array<Seen, Spots * Spots> seen;
        size_t count = 0;
        for (int spot = 0; spot < Spots * Spots; ++spot) {
            const int column = x * Spots + spot % Spots, row = y * Spots + spot / Spots;
            const uint32_t facet = _map.FacetAt(column, row);
            const auto known = std::find_if(seen.begin(), seen.begin() + count,
                                            [&](const Seen& other) { return other.Facet == facet; });
            if (known == seen.begin() + count)
                seen[count++] = {facet};
            known->Count += 1;
            known->Middle +=
                Vec3(column + 0.5f, row + 0.5f, facet == DepthMap::NoFacet ? 0 : _map.DepthAt(column, row));
        }
        // One look at the middle of what is seen of a facet is as good as one at each spot.
        Vec4 sum(0);
        for (const Seen& part : std::span(seen).first(count)) {
            const Vec3 middle = part.Middle / part.Count;
            sum += part.Count * (part.Facet == DepthMap::NoFacet ? GroundAt(middle) : ColorOf(part.Facet, middle, x));
        }
        return Pixel(sum * (255.0f / (Spots * Spots)) + 0.5f);
    }

    /// The colour of a facet at a pixel; premultiplied, as all colours here.
    Vec4 ColorOf(uint32_t index, Vec3 pixel, int x) {
        const Facets::Facet& facet = _facets.List[index];
        const Vec3 point = _view.FromPixels(pixel);
        const Vec3 normal = NormalAt(facet, pixel);
        // The light of the neighbour above, or of the one to the left, often suits this pixel too.
        SoftLight::Sample& sample = _samples[x + 1];
        if (!_light.Suits(sample, point, normal))
            sample = _light.Suits(_samples[x], point, normal) ? _samples[x] : _light.At(point, normal);
        return {glm::clamp(_light.On(facet.Paint * LightOnCourse(facet, pixel), point, normal, sample), 0.0f, 1.0f), 1};
    }

    Vec3 NormalAt(const Facets::Facet& facet, Vec3 pixel) const {
        return glm::normalize(Between(_facets.Normals, facet, pixel));
    }

    /// The light and dark of tiles and boards, as the shader of bodies paints them.
    float LightOnCourse(const Facets::Facet& facet, Vec3 pixel) const {
        if (_facets.Courses[facet.Corners[0]].y == 0)
            return 1;
        const Vec2 place = Between(_facets.Courses, facet, pixel);
        const auto rowsTo = [&](Vec3 next) { return std::abs(Between(_facets.Courses, facet, next).y - place.y); };
        const float up = glm::fract(place.y), row = place.y - up;
        const float width = std::max(rowsTo(pixel + Vec3(Spots, 0, 0)) + rowsTo(pixel + Vec3(0, Spots, 0)), 0.09f);
        const float joint = std::max(width - std::min(up, 1 - up), 0.0f) / (width * width);
        const float tile = glm::fract(0.755f * std::floor(place.x + 0.5f * row) + 0.57f * row);
        return 1 + (0.09f + 0.15f * facet.Normal.y) * (0.6f * tile - 0.2f - 0.09f * joint);
    }

    /// What the corners of a facet have, shared out by how near a pixel is to each.
    template <class T>
    T Between(const std::vector<T>& ofCorners, const Facets::Facet& facet, Vec3 pixel) const {
        const auto [a, b, c] = CornersOf(facet);
        const auto span = [](const Vec3& from, const Vec3& to, const Vec3& at) {
            return (to.x - from.x) * (at.y - from.y) - (to.y - from.y) * (at.x - from.x);
        };
        const float area = span(a, b, c);
        const float ofA = std::clamp(span(b, c, pixel) / area, 0.0f, 1.0f);
        const float ofB = std::clamp(span(c, a, pixel) / area, 0.0f, 1.0f);
        return ofCorners[facet.Corners[0]] * ofA + ofCorners[facet.Corners[1]] * ofB +
               ofCorners[facet.Corners[2]] * std::max(1 - ofA - ofB, 0.0f);
    }

    /// The ground is clear, and shows only the model's shadow. That fades towards the picture's rim, which would
    /// otherwise cut it off.
    Vec4 GroundAt(Vec3 pixel) const {
        const float inSun = _hasGround ? _light.SunAt(_view.GroundAt(Vec2(pixel)), Axis::Up) : 1;
        if (inSun == 1)
            return Vec4(0);
        const float side = _view.Side();
        const float fromRim = std::min({pixel.x, pixel.y, side - pixel.x, side - pixel.y}) / (0.12f * side);
        const float opacity = 0.24f * (1 - inSun) * std::min(fromRim, 1.0f);
        return Vec4(Vec3(0.05f, 0.12f, 0.1f) * opacity, opacity);
    }

    const Facets& _facets;
    int _side;
    bool _hasGround;
    DistantView _view;
    SoftLight _light;
    std::vector<Vec3> _corners;
    std::vector<std::vector<uint32_t>> _facetsInStrip;
    DepthMap _map{_side * Spots, StripRows* Spots, DepthMap::Keeps::DepthsAndFacets};
    /// The last sample of each column, after one that suits nothing.
    std::vector<SoftLight::Sample> _samples;
};

}  // namespace

Bitmap DrawModelPicture(const Element& root) {
    const Framing framing = FramingOf(root);
    const Facets facets = Facets::Of(root, framing.Roundness);
    if (facets.List.empty())
        throw root.Error("", "has no body to draw a picture of");
    return ModelPainter(facets, framing, ReadFields<Sunlight, Daylight>(root, "Add.Sunlight")).Paint();
}

PackedBitmap PictureOfModel(const Element& root) {
    std::string description;
    Shapes::Spell(root, description);
    const std::string name = KeptPictures::NameOf(description);
    if (auto kept = KeptPictures::Find(name, glm::ivec2(FramingOf(root).Side)))
        return *std::move(kept);
    const PackedBitmap drawn(DrawModelPicture(root));
    KeptPictures::Keep(name, drawn);
    return drawn;
}

}  // namespace engine
