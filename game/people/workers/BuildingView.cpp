#include "game/people/workers/BuildingView.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/CarriedWorkers.h"

namespace game {

COMPONENT(BuildingView)

void BuildingView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);

    std::vector<Ref<WorkerTargetPoint>> points;
    if (const auto& workplace = sceneObject.Data().WorkerBuildingData) {
        Node* holder = Node::Create("Worker points", TurningTransform());
        for (const cfg::Vector& place : workplace->WorkerPoints) {
            Node* point = Node::Create(fmt::format("Worker point {}", points.size()), holder);
            point->SetLocalPosition(ToVector3(place));
            points.emplace_back(point->Add<WorkerTargetPoint>());
        }
    }
    if (auto* building = dynamic_cast<BuildingObjectBase*>(&sceneObject)) {
        building->SetWorkerPoints(std::move(points));
        building->SetTransform(GetNode());
        if (Movable)
            GetNode()->Add<CarriedWorkers>()->Init(*this, *building);
    }
}

}  // namespace game
