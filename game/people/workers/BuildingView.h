#pragma once

#include "game/farm/views/SceneObjectView.h"

namespace game {

/// The view of a building that employs workers. It marks the places at which they stand.
class BuildingView : public SceneObjectView {
public:
    OptionalRef<Node> HighlightArea;

    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;

    // Nothing calls these at present.

    virtual bool HighlightEnabled() const { return true; }
    /// The place at which a worker without work waits. Null if the template names none.
    Node* GetWorkerIdlePoint() const { return _workerIdlePoint; }

private:
    OptionalRef<Node> _workerIdlePoint;

    BOOST_DESCRIBE_CLASS(BuildingView, (SceneObjectView), (HighlightArea), (), (_workerIdlePoint))
};

}  // namespace game
