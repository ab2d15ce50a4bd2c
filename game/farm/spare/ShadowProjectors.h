// Spare: no template of the game uses this.
#pragma once

#include "engine/draw/visuals/Body.h"
#include "game/Game.h"

namespace game {

/// Lays a soft spot of shadow under each body below its node. Unlike the sun's shadows these cost nothing to move, and
/// show at every quality.
class ShadowProjectorsGenerator : public Component {
    void Started() override;

    BOOST_DESCRIBE_CLASS(ShadowProjectorsGenerator, (Component), (), (), ())
};

/// Keeps a spot of shadow under its body, until that has left the land or is gone.
class ShadowProjectorController : public Component {
public:
    OptionalRef<Body> Aim;

private:
    void Update(float deltaTime) override;

    BOOST_DESCRIBE_CLASS(ShadowProjectorController, (Component), (Aim), (), ())
};

namespace MeshProjection {

/// Moves each vertex along a direction onto the ground; one that never gets there goes to the origin.
void PointFloorProjection(Mesh& mesh, Vec3 direction);

}  // namespace MeshProjection
}  // namespace game
