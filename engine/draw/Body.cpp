#include "engine/draw/Body.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Shapes.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"

namespace engine {

COMPONENT(Body)

Bounds Body::WorldBounds() const {
    return InWorld(_mesh ? _mesh->Extent : Bounds{});
}

void Body::Submit(DrawList& list) const {
    if (_mesh)
        list.Bodies.push_back(
            {&_mesh, &GetNode()->WorldMatrix(), CurrentFinish(), list.TurnAt(Order, GetNode()->Position())});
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
