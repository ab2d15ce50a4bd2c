/*
 * Stops all of the object's listed effects in one call.
 */
#include "game/production/factory/EventFXAnimation.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(EventFXAnimation)

void EventFXAnimation::StopAll() {
    for (Particles* effect : _effects)
        effect->Stop();
}

}  // namespace game
