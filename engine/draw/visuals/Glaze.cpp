#include "engine/draw/visuals/Glaze.h"

#include <limits>

#include "engine/draw/DrawList.h"
#include "engine/scene/ComponentClass.h"

namespace engine {

COMPONENT(Glaze)

void Glaze::SetMesh(Mesh mesh) {
    _mesh = mesh.Indices.empty() ? nullptr : std::make_shared<const Mesh>(std::move(mesh));
}

Bounds Glaze::WorldBounds() const {
    return InWorld(_mesh ? _mesh->Extent : Bounds{});
}

void Glaze::Submit(DrawList& list) const {
    constexpr float TopLayer = std::numeric_limits<float>::max();
    if (_mesh)
        list.Covers.push_back(
            {{&_mesh, &GetNode()->WorldMatrix(), CurrentFinish(), {Order, TopLayer}}, CoverPattern::Glaze});
}

}  // namespace engine
