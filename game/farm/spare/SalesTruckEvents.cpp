/*
 * Makes the component known to the scene; its methods are inline.
 */
#include "game/farm/spare/SalesTruckEvents.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(SalesTruckEvents)

}  // namespace game
