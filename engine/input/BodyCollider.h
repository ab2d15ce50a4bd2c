#pragma once

#include <vector>

#include "engine/input/Collider.h"

namespace engine {

class Body;

/// A box that is also hit wherever the faces of certain bodies are: a flat box under a house then takes taps on the
/// roof, but none on what can be seen beside the house.
class BodyCollider : public BoxCollider {
public:
    /// Chooses the bodies on and below a node. They may turn about this collider's node, and sway a little.
    void Fit(const Node& model);
    /// How high the bodies reach above the collider's middle.
    float Height() const { return _reach.Max.y; }

private:
    std::optional<Entry> Enter(Vec3 origin, Vec3 direction) const override;

    std::vector<Ref<Body>> _bodies;
    Bounds _reach;  // around all of them, however they are turned
};

}  // namespace engine
