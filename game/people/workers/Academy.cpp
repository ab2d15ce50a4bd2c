#include "game/farm/scene/SceneObjectFactory.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/BuildingView.h"

namespace game {

// The building at which workers study. Only its type tells it from others that employ workers.

class FarmAcademy : public BuildingObjectBase {};
class AcademyView : public BuildingView {};

SCENE_OBJECT(Academy, FarmAcademy, AcademyView)

}  // namespace game
