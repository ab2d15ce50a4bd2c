#pragma once

#include "engine/motion/Tween.h"
#include "game/Game.h"

namespace engine {
class Node;
}

// Functions for the opacity of an element with all that is below it. The node gets a `CanvasGroup` unless it has one.

namespace game {

void SetOpacity(Node* node, float opacity);
/// Fades the element from the opacity that it has when the tween starts.
RunningTween Fade(const Object* owner, Node* node, float opacity, float seconds);

}  // namespace game
