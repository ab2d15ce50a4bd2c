#pragma once

#include "game/production/pasture/FarmAnimalView.h"

namespace game {

/// Stands on the product over an animal, and says which animal that is.
class UIAnimalCollectTarget : public Component {
public:
    Ref<FarmAnimalView> Animal;

    BOOST_DESCRIBE_CLASS(UIAnimalCollectTarget, (Component), (), (), ())
};

}  // namespace game
