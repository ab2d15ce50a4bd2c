#pragma once

#include "engine/core/Event.h"

namespace engine {

/// Raised before released objects are destroyed: the last moment at which their memory may be touched.
Event<>& OnDestroyingReleased();

}  // namespace engine
