#pragma once

#include <vector>

#include "engine/input/Collider.h"

namespace engine {

class Body;

/// A box that is also hit through the faces of some bodies: a flat one under a house then takes taps on the roof, and
/// none from what can be seen beside it.
class BodyCollider : public BoxCollider {
public:
    /// Takes the bodies on and below a node. They may turn about this collider's node, and sway a little.
    void Fit(const Node& model);

private:
    std::optional<Entry> Enter(Vec3 origin, Vec3 direction) const override;

    std::vector<Ref<Body>> _bodies;
    Bounds _reach;  // around all of them, however they are turned
};

}  // namespace engine
