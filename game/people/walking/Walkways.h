#pragma once

#include "engine/navigation/NavMeshSurface.h"
#include "game/Game.h"

namespace game {

/// Where people can walk on the farm: on the player's land and the roads, around water and all that stands there.
/// It follows the saved farm, so an object in the player's hand still blocks the place from which it was lifted.
///
/// Fields are open. An object whose template has `NavMeshObstacle`s directly below its "Offset", as the fence of a
/// pasture with its gate, blocks only those; any other blocks its footprint.
class Walkways : public NavMeshSurface {
public:
    /// Whether the mesh shows the farm as it is. Never while something is carried.
    bool IsUpToDate() const override;

private:
    /// Figures that change whenever the obstacles may have changed.
    using Stamp = std::pair<int, size_t>;
    static Stamp CurrentStamp();

    void Update(float deltaTime) override;
    void FindLandscape();

    std::vector<Outline> _landscape;
    std::optional<Stamp> _stamp;

    BOOST_DESCRIBE_CLASS(Walkways, (NavMeshSurface), (), (), ())
};

}  // namespace game
