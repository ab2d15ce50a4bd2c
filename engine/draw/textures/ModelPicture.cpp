#include "engine/draw/textures/ModelPicture.h"

#include <algorithm>
#include <array>
#include <limits>

#include "engine/draw/Sunlight.h"
#include "engine/draw/visuals/Shapes.h"

namespace engine {
namespace {

/// Twice the picture's side: halving it smooths the edges.
constexpr int DrawnSide = 576;
constexpr int SunViewSide = 512;
/// Towards the eye. Lower than the player looks at the world, so that the walls show.
const Vec3 ToEye = glm::normalize(Vec3(-1, 0.85f, -1));
constexpr float Endless = std::numeric_limits<float>::infinity();

struct LitFace {
    std::array<Vec3, 3> Corners;
    Vec3 Normal, Paint;
};

template <class T>
T AttributeOr(const Element& element, std::string_view name, T value) {
    if (const auto found = std::ranges::find(element.Attributes, name, &Element::Attribute::Name);
        found != element.Attributes.end())
        element.ParseAttribute(*found, value);
    return value;
}

void CollectFaces(const Element& element, const Mat4& parentPlace, std::vector<LitFace>& faces) {
    if (Shapes::IsShape(element.Tag) || !AttributeOr(element, "active", true))
        return;
    const Mat4 place = glm::translate(parentPlace, AttributeOr(element, "position", Vec3(0))) *
                       glm::scale(glm::mat4_cast(FromEuler(AttributeOr(element, "rotation", Vec3(0)))),
                                  AttributeOr(element, "scale", Vec3(1)));
    if (element.Tag == "Body" || element.Tag == "Add.Body") {
        const Mesh mesh = Shapes::Build(element);
        const Vec3 tint(AttributeOr(element, "tint", Color()).ToVec4());
        const Vec3 secondTint(AttributeOr(element, "second-tint", Color()).ToVec4());
        const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));
        for (size_t first = 0; first < mesh.Indices.size(); first += 3) {
            const auto vertex = [&](int corner) -> const Mesh::Vertex& {
                return mesh.Vertices[mesh.Indices[first + corner]];
            };
            const auto at = [&](int corner) { return Vec3(place * Vec4(vertex(corner).Position, 1)); };
            faces.push_back({{at(0), at(1), at(2)},
                             glm::normalize(turn * (vertex(0).Normal + vertex(1).Normal + vertex(2).Normal)),
                             (vertex(0).SecondTint ? secondTint : tint) * Vec3(vertex(0).Rgba) / 255.0f});
        }
    }
    for (const auto& child : element.Children)
        CollectFaces(*child, place, faces);
}

/// Which face is the nearest at each pixel of a square, for an eye that is very far away and has them all in view.
class FaceView {
public:
    FaceView(const std::vector<LitFace>& faces, Vec3 toEye, int side, float margin)
        : _side(side), _nearest(side * side), _depths(side * side, Endless) {
        const Vec3 right = glm::normalize(glm::cross(Axis::Up, -toEye));
        _axes = glm::mat3(right, -glm::cross(-toEye, right), -toEye);

        Vec2 low(Endless), high(-Endless);
        for (const LitFace& face : faces) {
            for (const Vec3& corner : face.Corners) {
                low = glm::min(low, Vec2(corner * _axes));
                high = glm::max(high, Vec2(corner * _axes));
            }
        }
        _pixelsPerUnit = side * (1 - 2 * margin) / std::max(high.x - low.x, high.y - low.y);
        _shift = Vec3(side / 2.0f - (low + high) / 2.0f * _pixelsPerUnit, 0);
        for (const LitFace& face : faces) {
            if (glm::dot(face.Normal, toEye) > 0)
                Fill(face);
        }
    }

    const LitFace* FaceAt(int x, int y) const { return _nearest[y * _side + x]; }

    /// On the face that is seen there, else on the ground.
    Vec3 PointAt(int x, int y) const {
        const float depth = FaceAt(x, y) ? _depths[y * _side + x] : 0;
        const Vec3 point = _axes * (Vec3(x + 0.5f, y + 0.5f, depth) - _shift) / _pixelsPerUnit;
        return FaceAt(x, y) ? point : point - _axes[2] * (point.y / _axes[2].y);
    }

    /// How much of the surroundings of a point no face hides, from 0 to 1.
    float ShareSeen(Vec3 point, Vec3 normal) const {
        // A little in front of its face, which would otherwise hide it by the coarseness of the pixels.
        const Vec3 at = ToPixels(point + normal * (4 / _pixelsPerUnit));
        int seen = 0;
        for (const Vec2& step : {Vec2(-1, -2), Vec2(2, -1), Vec2(1, 2), Vec2(-2, 1)}) {
            const glm::ivec2 pixel(glm::floor(Vec2(at) + step));
            const bool isInView = pixel == glm::clamp(pixel, 0, _side - 1);
            seen += !isInView || at.z <= _depths[pixel.y * _side + pixel.x];
        }
        return seen / 4.0f;
    }

private:
    /// From the top left; z is the depth.
    Vec3 ToPixels(Vec3 point) const { return point * _axes * _pixelsPerUnit + _shift; }

    void Fill(const LitFace& face) {
        const Vec3 a = ToPixels(face.Corners[0]), b = ToPixels(face.Corners[1]), c = ToPixels(face.Corners[2]);
        const auto span = [](Vec3 from, Vec3 to, float x, float y) {
            return (to.x - from.x) * (y - from.y) - (to.y - from.y) * (x - from.x);
        };
        const float area = span(a, b, c.x, c.y);
        if (std::abs(area) < 1e-4f)
            return;
        const glm::ivec2 low = glm::max(glm::ivec2(glm::min(a, glm::min(b, c))), 0);
        const glm::ivec2 high = glm::min(glm::ivec2(glm::max(a, glm::max(b, c))), _side - 1);
        for (int y = low.y; y <= high.y; ++y) {
            for (int x = low.x; x <= high.x; ++x) {
                const float ofA = span(b, c, x + 0.5f, y + 0.5f) / area, ofB = span(c, a, x + 0.5f, y + 0.5f) / area;
                const float ofC = 1 - ofA - ofB, depth = ofA * a.z + ofB * b.z + ofC * c.z;
                if (ofA >= -1e-4f && ofB >= -1e-4f && ofC >= -1e-4f && depth < _depths[y * _side + x]) {
                    _depths[y * _side + x] = depth;
                    _nearest[y * _side + x] = &face;
                }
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

/// As bodies are lit in the scene.
Color LitColor(const LitFace& face, Vec3 point, float inSun) {
    static const Daylight Light;
    const Vec3 light = glm::mix(Light.Ground, Light.Sky, face.Normal.y * 0.5f + 0.5f) +
                       Light.Sun * std::max(glm::dot(face.Normal, glm::normalize(Light.From)), 0.0f) * inSun;
    const float atFoot = std::max(1 - point.y / Light.FootHeight, 0.0f) * (1 - std::max(face.Normal.y, 0.0f));
    return Color::FromVec4({face.Paint * light * (1 - Light.FootShade * atFoot), 1});
}

/// It fades towards the picture's rim, which would otherwise cut it off.
Color GroundShadow(int x, int y, float inSun) {
    const float fromRim = std::min({x, y, DrawnSide - 1 - x, DrawnSide - 1 - y}) / (0.12f * DrawnSide);
    return {0.05f, 0.12f, 0.1f, 0.24f * (1 - inSun) * std::min(fromRim, 1.0f)};
}

}  // namespace

Texture DrawModelPicture(const Element& root) {
    std::vector<LitFace> faces;
    CollectFaces(root, Mat4(1), faces);
    if (faces.empty())
        throw root.Error("", "has no body to draw a picture of");

    const FaceView eye(faces, ToEye, DrawnSide, 0.04f);
    const FaceView sun(faces, glm::normalize(Daylight().From), SunViewSide, 0.01f);
    std::vector<Pixel> pixels;
    pixels.reserve(DrawnSide * DrawnSide);
    for (int y = 0; y < DrawnSide; ++y) {
        for (int x = 0; x < DrawnSide; ++x) {
            const LitFace* face = eye.FaceAt(x, y);
            const Vec3 point = eye.PointAt(x, y);
            const float inSun = sun.ShareSeen(point, face ? face->Normal : Axis::Up);
            pixels.push_back(face        ? ToPixel(LitColor(*face, point, inSun))
                             : inSun < 1 ? ToPixel(GroundShadow(x, y, inSun))
                                         : Pixel(0));
        }
    }
    return Texture(root.File, DrawnSide, DrawnSide, std::move(pixels)).Halved();
}

}  // namespace engine
