#include "engine/draw/visuals/Body.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/visuals/Shapes.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"

namespace engine {

COMPONENT(Body)

Bounds Body::WorldBounds() const {
    Bounds local = _mesh ? _mesh->Extent : Bounds{};
    if (Blob == Vec2(0))
        return InWorld(local);
    const Vec3 reach = OnGround(Blob / 2.0f);
    Bounds bounds = InWorld({glm::min(local.Min, -reach), glm::max(local.Max, reach)});
    bounds.Min.y = std::min(bounds.Min.y, 0.0f);
    return bounds;
}

void Body::Submit(DrawList& list) const {
    const Mat4& place = GetNode()->WorldMatrix();
    const Finish finish = CurrentFinish();
    if (_mesh && !_mesh->Indices.empty())
        list.Bodies.push_back({&_mesh, &place, finish, list.TurnAt(Order, place[3]), FinishWith(SecondTint).Tint});
    if (Blob != Vec2(0)) {
        const auto flat = [&](int column) { return Vec3(place[column].x, 0, place[column].z); };
        // The spot of what tips over would be drawn out to a needle, so it fades.
        const Vec3 up(place[1]);
        const float uprightness = up == Vec3(0) ? 0 : std::abs(up.y) / glm::length(up);
        list.AddSpotShadow(flat(3), flat(0) * Blob.x, flat(2) * Blob.y, finish.Tint.A * uprightness);
    }
}

void Body::Created() {
    if (CastsShadow)
        return;
    for (Body* part : GetNode()->GetAllBelow<Body>(Search::All))
        part->CastsShadow = false;
}

void Body::Enabled() {
    Visual::Enabled();
    Roster<Body>::Join(this);
}

void Body::Disabled() {
    Roster<Body>::Leave(this);
    Visual::Disabled();
}

bool Body::IsOwnElement(std::string_view tag) const {
    return Shapes::IsShape(tag);
}

void Body::ReadOwnElements(const Element& element) {
    _mesh = Shapes::MeshOf(element);
}

}  // namespace engine
