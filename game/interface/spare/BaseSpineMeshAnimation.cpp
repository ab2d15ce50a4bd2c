// Not used by the game yet.

#include "engine/scene/ComponentClass.h"
#include "game/interface/clips/BaseSpineAnimation.h"

namespace game {

/// A `BaseSpineAnimation` on the farm.
class BaseSpineMeshAnimation : public BaseSpineAnimation {
    BOOST_DESCRIBE_CLASS(BaseSpineMeshAnimation, (BaseSpineAnimation), (), (), ())
};

COMPONENT(BaseSpineMeshAnimation)

}  // namespace game
