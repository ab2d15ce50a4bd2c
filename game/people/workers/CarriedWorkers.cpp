#include "game/people/workers/CarriedWorkers.h"

#include "game/farm/views/SceneObjectView.h"
#include "game/farm/views/components/MovableComponentView.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/FarmWorker.h"

namespace game {

void CarriedWorkers::Init(SceneObjectView& view, BuildingObjectBase& building) {
    _building = &building;
    _middle = view.TurningTransform();
    view.Movable->OnPick.Add(this, &CarriedWorkers::PickUp);
    view.Movable->OnDropAnimationComplete.Add(this, &CarriedWorkers::SetDown);
    SetOn(false);
}

void CarriedWorkers::PickUp() {
    // A building may be picked up again before it has landed.
    if (IsOn() || !_building)
        return;
    for (FarmWorker* worker : _building->GetWorkers()) {
        worker->Pause();
        worker->ClearPath();
        _passengers.push_back({worker, _middle->ToLocal(worker->Position())});
    }
    SetOn(true);
}

void CarriedWorkers::LateUpdate(float /*deltaTime*/) {
    std::erase_if(_passengers, [this](const Passenger& passenger) {
        return !passenger.Worker || passenger.Worker->BuildingTarget() != _building.Get();
    });
    for (const Passenger& passenger : _passengers)
        passenger.Worker->Teleport(_middle->ToWorld(passenger.Place));
}

void CarriedWorkers::SetDown() {
    LateUpdate(0);
    for (const Passenger& passenger : std::exchange(_passengers, {})) {
        const Vec3 place = passenger.Worker->Position();
        passenger.Worker->SetToPosition({place.x, MovableComponentView::DefaultPositionY, place.z});
        passenger.Worker->Resume(false, true);
    }
    SetOn(false);
}

}  // namespace game
