#include "engine/draw/textures/models/Facets.h"

#include <algorithm>
#include <numeric>

#include "engine/draw/visuals/Shapes.h"

namespace engine {
namespace {

/// The attribute of an element that was never made into a component.
template <class T>
T AttributeOr(const Element& element, std::string_view name, T value) {
    for (const Element::Attribute& attribute : element.Attributes) {
        if (attribute.Name == name)
            element.ParseAttribute(attribute, value);
    }
    return value;
}

/// Neighbouring faces that meet at less than 35° share their normals, as on something round.
void Smoothen(Mesh& mesh) {
    constexpr float CosineOfEdge = 0.82f;
    using Place = std::array<int, 3>;
    std::vector<Place> places;
    for (const Mesh::Vertex& vertex : mesh.Vertices) {
        const glm::ivec3 place(glm::round(vertex.Position * 4096.0f));
        places.push_back({place.x, place.y, place.z});
    }
    std::vector<uint32_t> order(places.size());
    std::iota(order.begin(), order.end(), 0);
    const auto placeOf = [&](uint32_t index) -> const Place& { return places[index]; };
    std::ranges::sort(order, {}, placeOf);

    std::vector<Vec3> normals(places.size());
    for (auto first = order.begin(); first != order.end();) {
        const auto end =
            std::find_if(first, order.end(), [&](uint32_t index) { return places[index] != places[*first]; });
        const std::span together(first, end);
        for (const uint32_t one : together) {
            Vec3 sum(0);
            for (const uint32_t other : together) {
                const Vec3 normal = mesh.Vertices[other].Normal;
                if (glm::dot(normal, mesh.Vertices[one].Normal) > CosineOfEdge)
                    sum += normal;
            }
            normals[one] = glm::normalize(sum);
        }
        first = end;
    }
    for (size_t index = 0; index < normals.size(); ++index)
        mesh.Vertices[index].Normal = normals[index];
}

class Collector {
public:
    Collector(Facets& facets, int roundness) : _facets(facets), _roundness(roundness) {}

    void Collect(const Element& element, const Mat4& parentPlace, bool castsShadow) {
        if (Shapes::IsShape(element.Tag) || !AttributeOr(element, "active", true))
            return;
        const Mat4 place = glm::translate(parentPlace, AttributeOr(element, "position", Vec3(0))) *
                           glm::scale(glm::mat4_cast(FromEuler(AttributeOr(element, "rotation", Vec3(0)))),
                                      AttributeOr(element, "scale", Vec3(1)));
        castsShadow = castsShadow && AttributeOr(element, "casts-shadow", true);
        if (element.Tag == "Body" || element.Tag == "Add.Body")
            AddBody(element, place, castsShadow);
        for (const auto& child : element.Children)
            Collect(*child, place, castsShadow);
    }

private:
    void AddBody(const Element& body, const Mat4& place, bool castsShadow) {
        Mesh mesh = Shapes::Build(body, _roundness);
        if (_roundness > 1)
            Smoothen(mesh);
        const auto first = static_cast<uint32_t>(_facets.Points.size());
        const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));
        for (const Mesh::Vertex& vertex : mesh.Vertices) {
            _facets.Points.push_back(Vec3(place * Vec4(vertex.Position, 1)));
            _facets.Normals.push_back(glm::normalize(turn * vertex.Normal));
            _facets.Courses.push_back(Vec2(vertex.Course) / 8.0f);
        }

        const Vec3 tint(AttributeOr(body, "tint", Color()).ToVec4());
        const Vec3 secondTint(AttributeOr(body, "second-tint", Color()).ToVec4());
        for (size_t index = 0; index < mesh.Indices.size(); index += 3) {
            const std::array corners{mesh.Indices[index], mesh.Indices[index + 1], mesh.Indices[index + 2]};
            const Mesh::Vertex& painted = mesh.Vertices[corners[0]];
            Vec3 normal(0);
            for (const uint32_t corner : corners)
                normal += _facets.Normals[first + corner];
            _facets.List.push_back({{first + corners[0], first + corners[1], first + corners[2]},
                                    glm::normalize(normal),
                                    (painted.SecondTint ? secondTint : tint) * Vec3(painted.Rgba) / 255.0f,
                                    castsShadow});
        }
    }

    Facets& _facets;
    int _roundness;
};

}  // namespace

Facets Facets::Of(const Element& root, int roundness) {
    Facets facets;
    Collector(facets, roundness).Collect(root, Mat4(1), true);
    return facets;
}

}  // namespace engine
