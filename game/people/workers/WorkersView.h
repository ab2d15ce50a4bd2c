#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

class FarmWorker;

/// The node below which the workers' figures stand. In a scene without one, the workers have no figures.
class WorkersView : public Component {
public:
    static inline Ref<WorkersView> Instance;

    /// Gives a worker the figure of his look.
    void Show(FarmWorker& worker, Vec3 position);
    /// Gives the places for workers who have nowhere else to go, in turn. None where the scene has no such places.
    std::optional<Vec3> GetIdlePoint();

private:
    void Created() override { Instance = this; }

    std::vector<Ref<Node>> idlePoints;
    size_t _lastHandedOut = 0;

    BOOST_DESCRIBE_CLASS(WorkersView, (Component), (), (), (idlePoints))
};

}  // namespace game
