#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

class BuildingObjectBase;
class FarmWorker;
class SceneObjectView;

/// Has a building's workers rise, move, turn and sink with it while the player carries it.
class CarriedWorkers : public Component {
public:
    /// Takes a view that can be moved.
    void Init(SceneObjectView& view, BuildingObjectBase& building);

private:
    struct Passenger {
        Ref<FarmWorker> Worker;
        /// Where he stands, as seen from the building's middle.
        Vec3 Place;
    };

    void PickUp();
    void LateUpdate(float deltaTime) override;
    void SetDown();

    Ref<BuildingObjectBase> _building;
    Ref<Node> _middle;
    std::vector<Passenger> _passengers;
};

}  // namespace game
