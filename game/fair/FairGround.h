#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/time/Routine.h"
#include "game/Game.h"

namespace game {

class SceneObjectBase;
class SceneObjectView;

/// Follows the fair's building through its stages: closed, a building site from its level on, and repaired. The
/// repaired fair is presented once, and opens the schedule.
class FairGround : public Object {
public:
    /// Reads where the building stands in its history, so the farm's objects must be there.
    FairGround();

    /// The closed fair or its building site; null once it is repaired.
    static SceneObjectBase* Locked();
    /// The repaired fair; null until then.
    static SceneObjectBase* Unlocked();
    bool IsRepaired() const { return _isRepaired; }

private:
    void TryUpdate(int level);
    void TrackSocialConstruction();
    void HandleNewSceneObject(SceneObjectBase* object);
    void HandleSOViewCreated(SceneObjectBase* object, SceneObjectView* view);
    Routine PlayUnlocked(Vec3 position);
    void TryRunTutorial();

    bool _isRepaired = false;
};

}  // namespace game
