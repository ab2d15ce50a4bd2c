#include "engine/draw/textures/ModelPicture.h"

#include <algorithm>
#include <array>
#include <limits>
#include <numbers>

#include "engine/draw/Sunlight.h"
#include "engine/draw/visuals/Shapes.h"
#include "engine/scene/ComponentClass.h"

namespace engine {

COMPONENT(PictureView)

namespace {

// More of these make the shadows smoother, and the pictures slower.
constexpr int LightViewSide = 256;
constexpr int SunCount = 6, SkyCount = 24;
constexpr float Endless = std::numeric_limits<float>::infinity();

struct LitFace {
    std::array<Vec3, 3> Corners, Normals;
    Vec3 Normal, Paint;
    bool CastsShadow;
};

template <class T>
T AttributeOr(const Element& element, std::string_view name, T value) {
    if (const auto found = std::ranges::find(element.Attributes, name, &Element::Attribute::Name);
        found != element.Attributes.end())
        element.ParseAttribute(*found, value);
    return value;
}

void Read(const Element& root, PictureView& view, Daylight& day) {
    for (const auto& child : root.Children) {
        if (child->Tag == "Add.Sunlight") {
            day.From = AttributeOr(*child, "from", day.From);
            day.Sun = AttributeOr(*child, "sun", day.Sun);
            day.Sky = AttributeOr(*child, "sky", day.Sky);
            day.Ground = AttributeOr(*child, "ground", day.Ground);
        }
        if (child->Tag != "Add.PictureView")
            continue;
        view.ToEye = AttributeOr(*child, "to-eye", view.ToEye);
        view.At = AttributeOr(*child, "at", view.At);
        view.Width = AttributeOr(*child, "width", view.Width);
        view.Side = AttributeOr(*child, "side", view.Side);
        view.Roundness = AttributeOr(*child, "roundness", view.Roundness);
        view.Shadow = AttributeOr(*child, "shadow", view.Shadow);
    }
}

/// Neighbouring faces that meet at less than 35° share their normals, as on something round.
void Smoothen(Mesh& mesh) {
    std::vector<uint32_t> order(mesh.Vertices.size());
    for (uint32_t index = 0; index < order.size(); ++index)
        order[index] = index;
    const auto key = [&](uint32_t index) {
        const Vec3 place = glm::round(mesh.Vertices[index].Position * 4096.0f);
        return std::array{place.x, place.y, place.z};
    };
    std::ranges::sort(order, {}, key);
    std::vector<Vec3> normals(mesh.Vertices.size());
    for (size_t first = 0, end; first < order.size(); first = end) {
        for (end = first + 1; end < order.size() && key(order[end]) == key(order[first]);)
            ++end;
        for (size_t one = first; one < end; ++one) {
            Vec3 sum(0);
            for (size_t other = first; other < end; ++other) {
                const Vec3 normal = mesh.Vertices[order[other]].Normal;
                if (glm::dot(normal, mesh.Vertices[order[one]].Normal) > 0.82f)
                    sum += normal;
            }
            normals[order[one]] = glm::normalize(sum);
        }
    }
    for (size_t index = 0; index < normals.size(); ++index)
        mesh.Vertices[index].Normal = normals[index];
}

void CollectFaces(const Element& element, const Mat4& parentPlace, int roundness, bool castsShadow,
                  std::vector<LitFace>& faces) {
    if (Shapes::IsShape(element.Tag) || !AttributeOr(element, "active", true))
        return;
    const Mat4 place = glm::translate(parentPlace, AttributeOr(element, "position", Vec3(0))) *
                       glm::scale(glm::mat4_cast(FromEuler(AttributeOr(element, "rotation", Vec3(0)))),
                                  AttributeOr(element, "scale", Vec3(1)));
    castsShadow = castsShadow && AttributeOr(element, "casts-shadow", true);
    if (element.Tag == "Body" || element.Tag == "Add.Body") {
        Mesh mesh = Shapes::Build(element, roundness);
        if (roundness > 1)
            Smoothen(mesh);
        const Vec3 tint(AttributeOr(element, "tint", Color()).ToVec4());
        const Vec3 secondTint(AttributeOr(element, "second-tint", Color()).ToVec4());
        const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));
        for (size_t first = 0; first < mesh.Indices.size(); first += 3) {
            const auto vertex = [&](int corner) -> const Mesh::Vertex& {
                return mesh.Vertices[mesh.Indices[first + corner]];
            };
            const auto at = [&](int corner) { return Vec3(place * Vec4(vertex(corner).Position, 1)); };
            const auto normal = [&](int corner) { return glm::normalize(turn * vertex(corner).Normal); };
            const std::array normals{normal(0), normal(1), normal(2)};
            faces.push_back({{at(0), at(1), at(2)},
                             normals,
                             glm::normalize(normals[0] + normals[1] + normals[2]),
                             (vertex(0).SecondTint ? secondTint : tint) * Vec3(vertex(0).Rgba) / 255.0f,
                             castsShadow});
        }
    }
    for (const auto& child : element.Children)
        CollectFaces(*child, place, roundness, castsShadow, faces);
}

/// Which face is the nearest at each pixel of a square, for an eye that is very far away.
class FaceView {
public:
    /// From a light, which needs the depths alone.
    FaceView(const std::vector<LitFace>& faces, Vec3 toLight) : FaceView(faces, toLight, LightViewSide, 0.01f, false) {}

    /// Without a width, all faces are in view.
    FaceView(const std::vector<LitFace>& faces, Vec3 toEye, int side, float margin, bool keepsFaces, Vec3 middle = {},
             float width = 0)
        : _side(side), _nearest(keepsFaces ? side * side : 0), _depths(side * side, Endless) {
        toEye = glm::normalize(toEye);
        const Vec3 up = std::abs(toEye.y) > 0.99f ? Vec3(0, 0, 1) : Axis::Up;
        const Vec3 right = glm::normalize(glm::cross(up, -toEye));
        _axes = glm::mat3(right, -glm::cross(-toEye, right), -toEye);

        Vec2 low(Endless), high(-Endless);
        if (width > 0) {
            low = Vec2(middle * _axes) - width / 2;
            high = low + width;
        } else {
            for (const LitFace& face : faces) {
                for (const Vec3& corner : face.Corners) {
                    low = glm::min(low, Vec2(corner * _axes));
                    high = glm::max(high, Vec2(corner * _axes));
                }
            }
        }
        _pixelsPerUnit = side * (1 - 2 * margin) / std::max(high.x - low.x, high.y - low.y);
        _shift = Vec3(side / 2.0f - (low + high) / 2.0f * _pixelsPerUnit, 0);
        for (const LitFace& face : faces) {
            if (glm::dot(face.Normal, toEye) > -0.1f)
                Fill(face);
        }
    }

    float PixelsPerUnit() const { return _pixelsPerUnit; }
    const LitFace* FaceAt(int x, int y) const { return _nearest[y * _side + x]; }

    /// On the face that is seen there, else on the ground.
    Vec3 PointAt(int x, int y) const {
        const float depth = FaceAt(x, y) ? _depths[y * _side + x] : 0;
        const Vec3 point = _axes * (Vec3(x + 0.5f, y + 0.5f, depth) - _shift) / _pixelsPerUnit;
        return FaceAt(x, y) ? point : point - _axes[2] * (point.y / _axes[2].y);
    }

    /// Of the face that is seen there, at that very point.
    Vec3 NormalAt(int x, int y) const {
        const LitFace& face = *FaceAt(x, y);
        const Vec3 a = ToPixels(face.Corners[0]), b = ToPixels(face.Corners[1]), c = ToPixels(face.Corners[2]);
        const float area = Span(a, b, c.x, c.y);
        const float ofA = std::clamp(Span(b, c, x + 0.5f, y + 0.5f) / area, 0.0f, 1.0f);
        const float ofB = std::clamp(Span(c, a, x + 0.5f, y + 0.5f) / area, 0.0f, 1.0f);
        return glm::normalize(face.Normals[0] * ofA + face.Normals[1] * ofB +
                              face.Normals[2] * std::max(1 - ofA - ofB, 0.0f));
    }

    /// Whether no face hides it.
    bool Sees(Vec3 point, Vec3 normal) const {
        // A little in front of its face, which would otherwise hide it by the coarseness of the pixels.
        const Vec3 at = ToPixels(point + normal * (4.5f / _pixelsPerUnit));
        const glm::ivec2 pixel(glm::floor(Vec2(at)));
        return pixel != glm::clamp(pixel, 0, _side - 1) || at.z <= _depths[pixel.y * _side + pixel.x] + 1;
    }

private:
    static float Span(const Vec3& from, const Vec3& to, float x, float y) {
        return (to.x - from.x) * (y - from.y) - (to.y - from.y) * (x - from.x);
    }

    /// From the top left; z is the depth.
    Vec3 ToPixels(Vec3 point) const { return point * _axes * _pixelsPerUnit + _shift; }

    void Fill(const LitFace& face) {
        const Vec3 a = ToPixels(face.Corners[0]), b = ToPixels(face.Corners[1]), c = ToPixels(face.Corners[2]);
        const float area = Span(a, b, c.x, c.y);
        if (std::abs(area) < 1e-4f)
            return;
        const glm::ivec2 low = glm::max(glm::ivec2(glm::min(a, glm::min(b, c))), 0);
        const glm::ivec2 high = glm::min(glm::ivec2(glm::max(a, glm::max(b, c))), _side - 1);
        // All of it changes evenly from pixel to pixel.
        const float stepOfA = -(c.y - b.y) / area, stepOfB = -(a.y - c.y) / area;
        const float stepOfDepth = stepOfA * (a.z - c.z) + stepOfB * (b.z - c.z);
        for (int y = low.y; y <= high.y; ++y) {
            float ofA = Span(b, c, low.x + 0.5f, y + 0.5f) / area, ofB = Span(c, a, low.x + 0.5f, y + 0.5f) / area;
            float depth = ofA * a.z + ofB * b.z + (1 - ofA - ofB) * c.z;
            for (int pixel = y * _side + low.x; pixel <= y * _side + high.x; ++pixel) {
                if (ofA >= -1e-4f && ofB >= -1e-4f && ofA + ofB <= 1.0001f && depth < _depths[pixel]) {
                    _depths[pixel] = depth;
                    if (!_nearest.empty())
                        _nearest[pixel] = &face;
                }
                ofA += stepOfA;
                ofB += stepOfB;
                depth += stepOfDepth;
            }
        }
    }

    int _side;
    glm::mat3 _axes;  // right, down and away
    float _pixelsPerUnit;
    Vec3 _shift;
    std::vector<const LitFace*> _nearest;
    std::vector<float> _depths;
};

/// `count` directions, spread evenly over a ball from its top down to `lowest`.
std::vector<Vec3> Directions(int count, float lowest) {
    std::vector<Vec3> directions;
    for (int index = 0; index < count; ++index) {
        const float height = glm::mix(1.0f, lowest, (index + 0.5f) / count);
        const float angle = index * std::numbers::pi_v<float> * (3 - std::sqrt(5.0f));
        const float width = std::sqrt(1 - height * height);
        directions.push_back({width * std::cos(angle), height, width * std::sin(angle)});
    }
    return directions;
}

/// The light that reaches a point past the faces around it: from a sun that is wide enough for soft shadows, and from
/// the whole sky.
class Light {
public:
    Light(std::vector<LitFace> faces, const Daylight& day, bool isOnGround)
        : _day(day), _toSun(glm::normalize(day.From)) {
        // On the ground everything does: what moves has a soft spot below it on the farm only.
        std::erase_if(faces, [&](const LitFace& face) { return !face.CastsShadow && !isOnGround; });
        for (const Vec3& step : Directions(SunCount, -1))
            _suns.emplace_back(faces, _toSun + step * 0.07f);
        _skyDirections = Directions(SkyCount, isOnGround ? 0.05f : -0.6f);
        for (const Vec3& direction : _skyDirections)
            _sky.emplace_back(faces, direction);
    }

    float SunAt(Vec3 point, Vec3 normal) const {
        return static_cast<float>(
                   std::ranges::count_if(_suns, [&](const FaceView& sun) { return sun.Sees(point, normal); })) /
               SunCount;
    }

    float SkyAt(Vec3 point, Vec3 normal) const {
        float seen = 0, all = 0;
        for (size_t index = 0; index < _sky.size(); ++index) {
            const float share = glm::dot(normal, _skyDirections[index]);
            if (share <= 0)
                continue;
            all += share;
            seen += _sky[index].Sees(point, normal) ? share : 0;
        }
        return all > 0 ? seen / all : 1;
    }

    struct Sample {
        Vec3 Point{Endless}, Normal{0};
        float Sun = 1, Sky = 1;
    };

    /// `last` is a neighbour's, and stands for this one where the two lie on one surface.
    void Look(Vec3 point, Vec3 normal, float near, Sample& last) const {
        if (glm::dot(normal, last.Normal) < 0.97f || glm::distance(point, last.Point) > near)
            last = {point, normal, SunAt(point, normal), SkyAt(point, normal)};
    }

    /// As bodies are lit in the scene.
    Color On(const LitFace& face, Vec3 point, Vec3 normal, const Sample& sample, bool isOnGround) const {
        const float sky = glm::mix(0.5f, 1.0f, sample.Sky);
        const Vec3 around = glm::mix(_day.Ground, _day.Sky, normal.y * 0.5f + 0.5f);
        // What lies in a nook gets its light from its own neighbours, which is warm.
        const Vec3 light = around * glm::mix(Vec3(0.62f, 0.5f, 0.5f), Vec3(1), (sky - 0.5f) * 2.0f) +
                           _day.Sun * std::max(glm::dot(normal, _toSun), 0.0f) * sample.Sun;
        const float atFoot =
            isOnGround ? std::max(1 - point.y / _day.FootHeight, 0.0f) * (1 - std::max(normal.y, 0.0f)) : 0;
        return Color::FromVec4({face.Paint * light * (1 - _day.FootShade * atFoot), 1});
    }

private:
    Daylight _day;
    Vec3 _toSun;
    std::vector<FaceView> _suns, _sky;
    std::vector<Vec3> _skyDirections;
};

/// It fades towards the picture's rim, which would otherwise cut it off.
Color GroundShadow(int x, int y, int side, float inSun) {
    const float fromRim = std::min({x, y, side - 1 - x, side - 1 - y}) / (0.12f * side);
    return {0.05f, 0.12f, 0.1f, 0.24f * (1 - inSun) * std::min(fromRim, 1.0f)};
}

}  // namespace

Texture DrawModelPicture(const Element& root) {
    PictureView view;
    Daylight day;
    Read(root, view, day);
    std::vector<LitFace> faces;
    CollectFaces(root, Mat4(1), view.Roundness, true, faces);
    if (faces.empty())
        throw root.Error("", "has no body to draw a picture of");

    // Twice the picture's side: halving it smooths the edges.
    const int side = view.Side * 2;
    const FaceView eye(faces, view.ToEye, side, view.Width > 0 ? 0 : 0.04f, true, view.At, view.Width);
    const Light light(faces, day, view.Shadow);
    std::vector<Pixel> pixels;
    pixels.reserve(static_cast<size_t>(side) * side);
    std::vector<Light::Sample> samples(view.Side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            const LitFace* face = eye.FaceAt(x, y);
            const Vec3 point = face || view.Shadow ? eye.PointAt(x, y) : Vec3(0);
            if (face) {
                const Vec3 normal = eye.NormalAt(x, y);
                light.Look(point, normal, 2.5f / eye.PixelsPerUnit(), samples[x / 2]);
                pixels.push_back(ToPixel(light.On(*face, point, normal, samples[x / 2], view.Shadow)));
            } else {
                const float inSun = view.Shadow ? light.SunAt(point, Axis::Up) : 1;
                pixels.push_back(inSun < 1 ? ToPixel(GroundShadow(x, y, side, inSun)) : Pixel(0));
            }
        }
    }
    return Texture(root.File, side, side, std::move(pixels)).Halved();
}

}  // namespace engine
