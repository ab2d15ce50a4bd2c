/*
 * Gives each body with a mesh a flat sprite on the ground, sized once at the start, and a
 * controller that moves the sprite along. Bodies that are added after the start get none. The mesh
 * projection at the end stands apart from this and shares no state with it.
 */
#include "game/farm/spare/ShadowProjectors.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/visuals/Sprite.h"
#include "engine/input/Collider.h"
#include "engine/scene/ComponentClass.h"

namespace game {
namespace {

constexpr float Overhang = 0.3f;
constexpr float EdgeOfTheLand = -6;

Vec3 GroundUnder(const Body& body) {
    // Drops the height: a centre at (4, 3, -2) gives (4, 0, -2).
    return body.WorldBounds().Center() * Vec3(1, 0, 1);
}

}  // namespace

COMPONENT(ShadowProjectorsGenerator)
COMPONENT(ShadowProjectorController)

void ShadowProjectorsGenerator::Started() {
    Node* shadows = Node::Create("Shadows", GetNode());
    for (Body* body : GetNode()->GetAllBelow<Body>()) {
        if (!body->GetMesh())
            continue;
        const Vec3 size = body->GetMesh()->Extent.Size();
        Node* projector = Node::Create("ShadowProjector", shadows);
        projector->SetPosition(GroundUnder(*body));
        projector->SetLocalScale({size.x + Overhang, 1, size.z + Overhang});
        projector->Add<ShadowProjectorController>()->Aim = body;

        Sprite* spot = projector->Add<Sprite>();
        spot->SetTexture(SoftSpot());
        spot->Facing = SpriteFacing::Ground;
        spot->Pivot = Vec2(0.5f);
        spot->Tint = SpotShadowColor;
    }
}

void ShadowProjectorController::Update(float /*deltaTime*/) {
    Node& projector = *GetNode();
    // The position is still the one from the last update, so a spot goes out one update after its
    // body has crossed the edge.
    if (!Aim || projector.Position().x <= EdgeOfTheLand)
        return projector.SetActive(false);
    projector.SetPosition(GroundUnder(*Aim));
    const Vec3 angles = projector.Euler();
    // Only the heading follows the body; the spot keeps its own tilt and stays flat when the body
    // leans.
    projector.SetEuler({angles.x, Aim->GetNode()->Euler().y, angles.z});
}

void MeshProjection::PointFloorProjection(Mesh& mesh, Vec3 direction) {
    mesh.Extent = {};
    // The old vertices are moved out first, because the loop adds the landed ones to the same
    // mesh. The direction may have any length but zero.
    for (const Mesh::Vertex& vertex : std::exchange(mesh.Vertices, {})) {
        const Vec3 landed = GroundPoint({vertex.Position, glm::normalize(direction)}).value_or(Vec3(0));
        mesh.AddVertex(landed, vertex.Normal, Color::FromVec4(Vec4(vertex.Rgba) / 255.0f));
    }
}

}  // namespace game
