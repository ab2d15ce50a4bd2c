#pragma once

#include <memory>

#include "engine/draw/visuals/Visual.h"

namespace engine {

struct Mesh;

/// Unlit paint over the ground and all its covers, below the bodies. Its owner gives it a mesh at height 0, each corner
/// of which has a colour and an opacity of its own.
class Glaze : public Visual {
public:
    void SetMesh(Mesh mesh);

    Bounds WorldBounds() const override;
    void Submit(DrawList& list) const override;

private:
    std::shared_ptr<const Mesh> _mesh;

    BOOST_DESCRIBE_CLASS(Glaze, (Visual), (), (), ())
};

}  // namespace engine
