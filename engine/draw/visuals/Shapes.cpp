#include "engine/draw/visuals/Shapes.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <unordered_map>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/Random.h"

namespace engine::Shapes {
namespace {

constexpr int MostSides = 64;
/// How many sides are enough to look round in a picture.
constexpr int SidesOfRound = 30;
/// How many shapes and groups one body may have: repeats within repeats multiply.
constexpr int MostShapes = 50'000;
constexpr size_t MostTriangles = 200'000;

/// What all shapes and groups have.
struct Placed {
    Vec3 At{0};
    Vec3 Turn{0};
    Vec3 Size{1};
    std::optional<engine::Color> Color;
    std::optional<bool> SecondTint;
    std::optional<float> Courses;
};
BOOST_DESCRIBE_STRUCT(Placed, (), (At, Turn, Size, Color, SecondTint, Courses))

struct Box : Placed {
    Vec2 Top{1};
};
BOOST_DESCRIBE_STRUCT(Box, (Placed), (Top))

struct Round : Placed {
    int Sides = 10;
};
BOOST_DESCRIBE_STRUCT(Round, (Placed), (Sides))

struct Ball : Round {
    bool Smooth = false;
};
BOOST_DESCRIBE_STRUCT(Ball, (Round), (Smooth))

struct Cylinder : Round {
    float Top = 1;
};
BOOST_DESCRIBE_STRUCT(Cylinder, (Round), (Top))

struct Roof : Placed {
    float Thickness = 0.08f;
};
BOOST_DESCRIBE_STRUCT(Roof, (Placed), (Thickness))

struct Prism : Placed {
    Outline Points = RegularOutline(3, 0.5f);
};
BOOST_DESCRIBE_STRUCT(Prism, (Placed), (Points))

struct Repeat : Placed {
    int Count = 1;
    Vec3 Step{0};
    Vec3 Spin{0};
};
BOOST_DESCRIBE_STRUCT(Repeat, (Placed), (Count, Step, Spin))
REQUIRED(Repeat, Count)

struct Scatter : Placed {
    int Count = 1;
    Vec2 Area{1};
    float Vary = 0.25f;
    int Seed = 1;
};
BOOST_DESCRIBE_STRUCT(Scatter, (Placed), (Count, Area, Vary, Seed))
REQUIRED(Scatter, Count, Area)

Mat4 Placement(Vec3 at, Vec3 turn, Vec3 size) {
    return glm::scale(glm::translate(Mat4(1), at) * glm::mat4_cast(FromEuler(turn)), size);
}

/// An outline at a height, scaled.
struct Ring {
    float Height;
    Vec2 Scale;
};

/// Adds shapes to a mesh. Each is made at size 1 and goes through the pen's place.
class Pen {
public:
    Pen(Mesh& mesh, int& shapeCount, int roundness) : _mesh(&mesh), _shapeCount(&shapeCount), _roundness(roundness) {}

    void AddChildren(const Element& holder) const;
    void Add(const Element& element) const;

    void AddBox(const Element& element) {
        Loft(RectangleOutline(Vec2(1)), {{0, Vec2(1)}, {1, glm::abs(Enter<Box>(element).Top)}});
    }

    void AddGable(const Element& element) {
        Enter<Placed>(element);
        Loft(RectangleOutline(Vec2(1)), {{0, Vec2(1)}, {1, {0, 1}}});
    }

    void AddRoof(const Element& element) {
        const Roof roof = Enter<Roof>(element);
        const float top = 1 + std::abs(roof.Thickness / roof.Size.y);
        // A gable is its cross-section, stood up and drawn out along the ridge.
        _place *= Placement({0, 0, 0.5f}, {-90, 0, 0}, Vec3(1));
        Extrude(element, {{-0.5f, 0}, {-0.5f, top - 1}, {0, top}, {0.5f, top - 1}, {0.5f, 0}, {0, 1}});
    }

    void AddCylinder(const Element& element) {
        const Cylinder cylinder = Enter<Cylinder>(element);
        Loft(Circle(element, cylinder), {{0, Vec2(1)}, {1, Vec2(std::abs(cylinder.Top))}});
    }

    void AddCone(const Element& element) { Loft(Circle(element, Enter<Round>(element)), {{0, Vec2(1)}, {1, Vec2(0)}}); }

    void AddBall(const Element& element) {
        const Outline circle = EnterBall(element, 0.5f);
        Loft(circle, Latitudes(-90, std::max<int>(circle.size() * 3 / 5, 2), 0.5f));
    }

    void AddDome(const Element& element) {
        const Outline circle = EnterBall(element, 1);
        Loft(circle, Latitudes(0, std::max<int>(circle.size() / 3, 2), 1));
    }

    void AddPrism(const Element& element) { Extrude(element, Clockwise(Enter<Prism>(element).Points)); }

    void AddPlane(const Element& element) {
        Place(element.As<Placed>());
        Face(Corners(RectangleOutline(Vec2(1)), {0, Vec2(1)}));
    }

    void AddGroup(const Element& element) {
        Enter<Placed>(element);
        AddChildren(element);
    }

    void AddRepeat(const Element& element) {
        const Repeat repeat = Enter<Repeat>(element);
        for (int index = 0; index < repeat.Count; ++index)
            AddCopy(element, Placement(repeat.Step * Vec3(index), repeat.Spin * Vec3(index), Vec3(1)));
    }

    void AddScatter(const Element& element) {
        const Scatter scatter = Enter<Scatter>(element);
        Random random(scatter.Seed);
        for (int index = 0; index < scatter.Count; ++index) {
            const Vec2 spot{random.Range(-0.5f, 0.5f), random.Range(-0.5f, 0.5f)};
            const Vec3 turn(0, random.Range(0.0f, 360.0f), 0);
            const Vec3 size(1 + scatter.Vary * random.Range(-1.0f, 1.0f));
            AddCopy(element, Placement(OnGround(spot * scatter.Area), turn, size));
        }
    }

private:
    void Place(const Placed& shape) {
        _place *= Placement(shape.At, shape.Turn, shape.Size);
        _color = shape.Color.value_or(_color);
        _hasSecondTint = shape.SecondTint.value_or(_hasSecondTint);
        _courseHeight = shape.Courses.value_or(_courseHeight);
    }

    /// Reads a shape with a volume and moves the pen into it.
    template <class Shape>
    Shape Enter(const Element& element) {
        const Shape shape = element.As<Shape>();
        if (shape.Size.x * shape.Size.y * shape.Size.z == 0)
            throw element.Error("size", "has a side of no length");
        Place(shape);
        return shape;
    }

    /// Moves the pen into a ball, and gives the ball's equator.
    Outline EnterBall(const Element& element, float poleHeight) {
        const Ball ball = Enter<Ball>(element);
        if (ball.Smooth) {
            const Mat4 toUnitBall = glm::inverse(glm::scale(_place, {0.5f, poleHeight, 0.5f}));
            _roundNormals = glm::transpose(toUnitBall) * toUnitBall;
            _mesh->IsSmooth = true;
        }
        return Circle(element, ball);
    }

    void Count(const Element& element) const {
        if (++*_shapeCount > MostShapes)
            throw element.Error("", fmt::format("makes more than {} shapes in one body", MostShapes));
        if (_mesh->TriangleCount() > MostTriangles)
            throw element.Error("", fmt::format("makes more than {} triangles in one body", MostTriangles));
    }

    void AddCopy(const Element& holder, const Mat4& place) const {
        Count(holder);
        Pen copy = *this;
        copy._place *= place;
        copy.AddChildren(holder);
    }

    Outline Circle(const Element& element, const Round& shape) const {
        if (shape.Sides < 3 || shape.Sides > MostSides)
            throw element.Error("sides", fmt::format("{} is not from 3 to {}", shape.Sides, MostSides));
        // A pyramid of three sides is meant to be one.
        const int most = shape.Sides == 3 ? 3 : std::max(shape.Sides, SidesOfRound);
        return RegularOutline(std::min(shape.Sides * _roundness, most), 0.5f);
    }

    /// The rings of a ball from a latitude up to its pole.
    static std::vector<Ring> Latitudes(float from, int bands, float poleHeight) {
        std::vector<Ring> rings;
        for (int band = 0; band <= bands; ++band) {
            const float latitude = glm::mix(from, 90.0f, static_cast<float>(band) / bands);
            const float width = std::abs(latitude) == 90 ? 0 : std::cos(glm::radians(latitude));
            rings.push_back({poleHeight * std::sin(glm::radians(latitude)), Vec2(width)});
        }
        return rings;
    }

    static std::vector<Vec3> Corners(const Outline& outline, Ring ring) {
        std::vector<Vec3> corners;
        for (const Vec2& corner : outline)
            corners.push_back(OnGround(corner * ring.Scale, ring.Height));
        return corners;
    }

    void Face(std::vector<Vec3> corners, bool isReversed = false) const {
        for (Vec3& corner : corners)
            corner = Vec3(_place * Vec4(corner, 1));
        if (isReversed != (glm::determinant(glm::mat3(_place)) < 0))
            std::ranges::reverse(corners);
        const size_t first = _mesh->Vertices.size();
        _mesh->AddFace(corners, _color);
        const std::span added = std::span(_mesh->Vertices).subspan(first);
        if (_courseHeight > 0 && !added.empty())
            LayCourses(added);
        for (Mesh::Vertex& vertex : added) {
            vertex.SecondTint = _hasSecondTint ? 255 : 0;
            if (_roundNormals)
                vertex.Normal = glm::normalize(Vec3(*_roundNormals * Vec4(vertex.Position, 1)));
        }
    }

    /// Gives a face whole rows of tiles where it slopes, and boards where it stands. Those go on at the same height
    /// round the corner and up the gable. What is level, or looks down, stays plain.
    void LayCourses(std::span<Mesh::Vertex> face) const {
        constexpr float WidthOfTile = 1.4f;
        const Vec3 normal = face.front().Normal;
        const float steepness = glm::length(Vec2(normal.x, normal.z));
        if (steepness < 0.1f || normal.y < -0.1f)
            return;
        const auto placeOf = [&](const Mesh::Vertex& corner) {
            const Vec3& point = corner.Position;
            return Vec2(normal.z * point.x - normal.x * point.z, point.y) / steepness;
        };
        Vec2 first = placeOf(face.front()), last = first;
        for (const Mesh::Vertex& corner : face) {
            first = glm::min(first, placeOf(corner));
            last = glm::max(last, placeOf(corner));
        }
        const Vec2 tile = _courseHeight * Vec2(WidthOfTile, 1);
        const Vec2 count = glm::max(glm::round((last - first) / tile), 1.0f);
        const bool stands = normal.y < 0.1f;
        for (Mesh::Vertex& corner : face) {
            const Vec2 place = placeOf(corner);
            const Vec2 course = stands ? Vec2(0, place.y / tile.y) : (place - first) / (last - first) * count;
            corner.Course = glm::u8vec2(glm::clamp((course + Vec2(0, 1)) * 8.0f + 0.5f, 0.0f, 255.0f));
        }
        _mesh->HasCourses = true;
    }

    void Walls(const Outline& outline, Ring lowerRing, Ring upperRing) const {
        const std::vector<Vec3> lower = Corners(outline, lowerRing), upper = Corners(outline, upperRing);
        for (size_t side = 0; side < outline.size(); ++side) {
            const size_t next = (side + 1) % outline.size();
            Face({lower[side], lower[next], upper[next], upper[side]});
        }
    }

    /// A closed solid through the rings of a convex outline.
    void Loft(const Outline& outline, const std::vector<Ring>& rings) const {
        Face(Corners(outline, rings.front()), true);
        for (size_t ring = 1; ring < rings.size(); ++ring)
            Walls(outline, rings[ring - 1], rings[ring]);
        Face(Corners(outline, rings.back()));
    }

    void Extrude(const Element& element, const Outline& outline) const {
        const std::vector<uint32_t> corners = Triangulate(outline);
        if (corners.empty())
            throw element.Error("points", "enclose nothing, or cross");
        const Ring bottom{0, Vec2(1)}, top{1, Vec2(1)};
        Walls(outline, bottom, top);
        for (size_t first = 0; first < corners.size(); first += 3) {
            const Outline triangle{outline[corners[first]], outline[corners[first + 1]], outline[corners[first + 2]]};
            Face(Corners(triangle, bottom), true);
            Face(Corners(triangle, top));
        }
    }

    Mesh* _mesh;
    int* _shapeCount;
    int _roundness;
    Mat4 _place{1};
    Color _color;
    bool _hasSecondTint = false;
    float _courseHeight = 0;
    /// While a smooth ball is drawn: the way from a point of its surface to the direction in which that faces.
    std::optional<Mat4> _roundNormals;
};

struct Kind {
    std::string_view Tag;
    void (Pen::*Add)(const Element&);
    bool HoldsShapes = false;
};

constexpr Kind Kinds[] = {
    {"Box", &Pen::AddBox},           {"Gable", &Pen::AddGable},         {"Roof", &Pen::AddRoof},
    {"Cylinder", &Pen::AddCylinder}, {"Cone", &Pen::AddCone},           {"Ball", &Pen::AddBall},
    {"Dome", &Pen::AddDome},         {"Prism", &Pen::AddPrism},         {"Plane", &Pen::AddPlane},
    {"Group", &Pen::AddGroup, true}, {"Repeat", &Pen::AddRepeat, true}, {"Scatter", &Pen::AddScatter, true},
};

void Pen::AddChildren(const Element& holder) const {
    for (const auto& child : holder.Children)
        Add(*child);
}

void Pen::Add(const Element& element) const {
    const Kind* kind = std::ranges::find(Kinds, element.Tag, &Kind::Tag);
    if (kind == std::end(Kinds))
        throw element.Error("", "is no shape");
    if (!kind->HoldsShapes && !element.Children.empty())
        throw element.Error("", "holds no other elements");
    Count(element);

    // A used template brings its name along, which means nothing to a shape.
    Element shape = element;
    std::erase_if(shape.Attributes, [](const auto& attribute) { return attribute.Name == "name"; });
    Pen pen = *this;
    (pen.*kind->Add)(shape);
}

}  // namespace

void Spell(const Element& element, std::string& text) {
    text.append("<").append(element.Tag);
    for (const Element::Attribute& attribute : element.Attributes)
        text.append(" ").append(attribute.Name).append("=").append(attribute.Value);
    for (const auto& child : element.Children)
        Spell(*child, text);
    text += '>';
}

bool IsShape(std::string_view tag) {
    return std::ranges::count(Kinds, tag, &Kind::Tag) > 0;
}

Mesh Build(const Element& holder, int roundness) {
    Mesh mesh;
    int shapeCount = 0;
    for (const auto& child : holder.Children) {
        if (IsShape(child->Tag))
            Pen(mesh, shapeCount, roundness).Add(*child);
    }
    return mesh;
}

std::shared_ptr<const Mesh> MeshOf(const Element& holder) {
    // Meshes are known by what the elements say, not by which they are: each use of a template has its own copies.
    static std::unordered_map<std::string, std::weak_ptr<const Mesh>> meshes;

    auto shapes = holder.Children | std::views::filter([](const auto& child) { return IsShape(child->Tag); });
    std::string spelling;
    for (const auto& shape : shapes)
        Spell(*shape, spelling);
    if (auto known = meshes[spelling].lock())
        return known;

    const auto mesh = std::make_shared<Mesh>(Build(holder));
    std::erase_if(meshes, [](const auto& entry) { return entry.second.expired(); });
    meshes[spelling] = mesh;
    return mesh;
}

}  // namespace engine::Shapes
