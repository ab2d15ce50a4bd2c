#pragma once

#include "game/farm/views/SceneObjectView.h"

namespace game {

/// A building that employs workers: it marks the places at which they stand.
class BuildingView : public SceneObjectView {
public:
    OptionalRef<Node> HighlightArea;

    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    virtual bool HighlightEnabled() const { return true; }
    /// Where a worker without work waits, if the template says so.
    Node* GetWorkerIdlePoint() const { return _workerIdlePoint; }

private:
    OptionalRef<Node> _workerIdlePoint;

    BOOST_DESCRIBE_CLASS(BuildingView, (SceneObjectView), (HighlightArea), (), (_workerIdlePoint))
};

class AcademyView : public BuildingView {};

}  // namespace game
