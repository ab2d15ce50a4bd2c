#pragma once

#include "game/Game.h"

namespace cfg {
struct Recipe;
}

namespace engine {
class Node;
}

namespace game {

/// A window that holds a `ProductionRecipePanel`.
struct IUIWindowProduction {
    /// The player has chosen an unlocked recipe by a tap. A flight begins at `from`.
    virtual void HandleRecipeSlotClick(const cfg::Recipe& recipe, Node* from) = 0;
};

}  // namespace game
