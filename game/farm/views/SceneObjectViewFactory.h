#pragma once

#include "game/Game.h"

namespace cfg {
enum class SceneObjectType;
}

namespace engine {
class Node;
}

namespace game {

class SceneObjectView;

namespace SceneObjectViewFactory {

/// The view for a type of object: the one that the template has brought along, or a new one on its root. None for
/// `Default`. It is not yet initialised.
SceneObjectView* Create(cfg::SceneObjectType type, Node& instance);

}  // namespace SceneObjectViewFactory
}  // namespace game
