#include "engine/draw/visuals/Ground.h"

#include "engine/assets/Element.h"
#include "engine/scene/ComponentClass.h"

namespace engine {
namespace {

constexpr int RoadEndCorners = 24;

void AddFigure(Mesh& mesh, const Outline& outline, Color color) {
    const std::vector<uint32_t> triangles = Triangulate(outline);
    if (triangles.empty())
        throw ContentError("its outline encloses nothing, or crosses itself");
    const auto first = static_cast<uint32_t>(mesh.Vertices.size());
    for (const Vec2& corner : outline)
        mesh.AddVertex(OnGround(corner), Axis::Up, color);
    for (const uint32_t corner : triangles)
        mesh.Indices.push_back(first + corner);
}

/// The strip between an outline and the same one widened, shading from one colour to the other.
void AddRim(Mesh& mesh, const Outline& outline, float width, Color color, Color farColor) {
    const Outline widened = Widened(outline, width);
    const auto first = static_cast<uint32_t>(mesh.Vertices.size());
    for (uint32_t corner = 0; corner < outline.size(); ++corner) {
        const uint32_t here = mesh.AddVertex(OnGround(outline[corner]), Axis::Up, color);
        mesh.AddVertex(OnGround(widened[corner]), Axis::Up, farColor);
        const uint32_t next = corner + 1 < outline.size() ? here + 2 : first;
        mesh.Indices.insert(mesh.Indices.end(), {here, here + 1, next + 1, here, next + 1, next});
    }
}

}  // namespace

COMPONENT(Ground)
COMPONENT(Road)
COMPONENT(Patch)
COMPONENT(Water)

void GroundCover::Rebuild() {
    _sheets.clear();
    Build();
}

Bounds GroundCover::WorldBounds() const {
    // The lowest sheet is the widest.
    return InWorld(_sheets.empty() ? Bounds{} : _sheets.front().Shape->Extent);
}

void GroundCover::Submit(DrawList& list) const {
    for (const Sheet& sheet : _sheets) {
        const Turn turn{Order, static_cast<float>(sheet.Level)};
        list.Covers.push_back({{&sheet.Shape, &GetNode()->WorldMatrix(), CurrentFinish(), turn}});
        Decorate(list.Covers.back(), sheet.Level);
    }
}

Mesh& GroundCover::AddMesh(Layer layer) {
    const auto mesh = std::make_shared<Mesh>();
    _sheets.push_back({layer, mesh});
    return *mesh;
}

void GroundCover::Created() {
    if (!Source())
        Rebuild();
}

void GroundCover::ReadOwnElements(const Element& element) {
    // The meshes are made here and not in `Created`, so that checking a template finds a bad form.
    try {
        Rebuild();
    } catch (const ContentError& error) {
        throw element.Error("", error.what());
    }
}

void Ground::Build() {
    if (Size.x <= 0 || Size.y <= 0 || PatchSize <= 0)
        throw ContentError("its size and that of its patches must be above 0");
    AddFigure(AddMesh(Layer::Floor), RectangleOutline(Size), Fill);
}

void Ground::Decorate(DrawList::Cover& cover, Layer /*layer*/) const {
    cover.Pattern = CoverPattern::Patches;
    cover.Patches = Patches;
    cover.PatchSize = PatchSize;
}

void Road::Build() {
    if (Points.size() < 2 || Width <= 2 * EdgeWidth)
        throw ContentError("it needs two points, and more width than its edges take");
    Stroke(AddMesh(Layer::RoadEdge), Width, Edge);
    Stroke(AddMesh(Layer::Road), Width - 2 * EdgeWidth, Fill);
}

void Road::Stroke(Mesh& mesh, float width, Color color) const {
    for (size_t index = 0; index < Points.size(); ++index) {
        const Vec3 point = OnGround(Points[index]);
        std::vector<Vec3> disc;
        for (const Vec2& corner : RegularOutline(RoadEndCorners, width / 2))
            disc.push_back(point + OnGround(corner));
        mesh.AddFace(disc, color);

        if (index == 0 || Points[index - 1] == Points[index])
            continue;
        const Vec3 before = OnGround(Points[index - 1]);
        const Vec3 right = glm::cross(Axis::Up, glm::normalize(point - before)) * (width / 2);
        mesh.AddFace(std::array{before - right, point - right, point + right, before + right}, color);
    }
}

Outline Patch::Figure() const {
    return Rounded(Clockwise(Points.empty() ? RectangleOutline(Size) : Points), Corner);
}

bool Patch::Covers(Vec3 point) const {
    const Vec3 local = GetNode()->ToLocal(point);
    const Outline figure = Figure();
    // From inside, a line towards +x crosses the outline an odd number of times.
    bool isInside = false;
    for (size_t corner = 0; corner < figure.size(); ++corner) {
        const Vec2 from = figure[corner], to = figure[(corner + 1) % figure.size()];
        if ((from.y > local.z) != (to.y > local.z))
            isInside ^= local.x < glm::mix(from.x, to.x, (local.z - from.y) / (to.y - from.y));
    }
    return isInside;
}

void Patch::Build() {
    if (EdgeWidth > 0)
        AddRim(AddMesh(Layer::PatchEdge), Figure(), EdgeWidth, Edge, Edge);
    AddFigure(AddMesh(Layer::Patch), Figure(), Fill);
}

Water::Water() {
    Corner = 3;
    Fill = Color::FromHex(0x4FB4E6);
    EdgeWidth = 0.3f;
    Edge = Color::FromHex(0xE6D29C);
}

void Water::Build() {
    AddRim(AddMesh(Layer::Shore), Figure(), EdgeWidth, Edge * Color{0.86f, 0.84f, 0.8f}, Edge);
    Mesh& surface = AddMesh(Layer::Water);
    AddFigure(surface, Figure(), Fill);
    AddRim(surface, Figure(), -ShallowsWidth, Shallows, Fill);
}

void Water::Decorate(DrawList::Cover& cover, Layer layer) const {
    if (layer != Layer::Water)
        return;
    cover.Pattern = CoverPattern::Ripples;
    cover.Drift = Drift;
}

}  // namespace engine
