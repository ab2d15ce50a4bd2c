// Not used by the game yet.

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/interface/orbs/ResourceOrbs.h"

namespace game {

/// Marks a building that lacks an item, by its picture.
class UIOrbNoResource : public UIOrbIcon {
    BOOST_DESCRIBE_CLASS(UIOrbNoResource, (UIOrbIcon), (), (), ())
};

COMPONENT(UIOrbNoResource)

}  // namespace game
