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
    /// Answers a tap that has chosen an unlocked recipe. What flies from the recipe begins its flight at `from`.
    virtual void HandleRecipeSlotClick(const cfg::Recipe& recipe, Node* from) = 0;
};

}  // namespace game
