/*
 * Creates the workers' figures below this component's node and hands out idle places in rotation.
 */
#include "game/people/workers/WorkersView.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/configuration/AssetPaths.h"
#include "game/people/workers/FarmWorker.h"

namespace game {

COMPONENT(WorkersView)

void WorkersView::Show(FarmWorker& worker, Vec3 position) {
    Node* node = Instantiate(GetPrefabPath(worker.Data()), GetNode());
    if (!node)
        return;
    node->SetName(fmt::format("Worker {}", worker.WorkerId()));
    node->SetPosition(position);
    worker.SetView(*node);
}

std::optional<Vec3> WorkersView::GetIdlePoint() {
    if (idlePoints.empty())
        return std::nullopt;
    // Advances before reading, so three points are given as 1, 2, 0, 1. The empty list has to
    // return earlier, as the remainder would divide by zero.
    _lastHandedOut = (_lastHandedOut + 1) % idlePoints.size();
    return idlePoints[_lastHandedOut]->Position();
}

}  // namespace game
