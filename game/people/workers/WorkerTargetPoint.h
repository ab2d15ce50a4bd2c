#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/core/EventPayloads.h"

namespace game {

/// Marks where one worker stands at a building.
class WorkerTargetPoint : public Component {
public:
    /// Who stands there. Null while the place is free.
    Ref<FarmWorker> Worker;
};

}  // namespace game
