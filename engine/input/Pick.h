#pragma once

#include <functional>
#include <vector>

#include "engine/input/Collider.h"

namespace engine {

/// Everything under a pixel, front to back: the interface first, then what the cameras show.
std::vector<Hit> Pick(Vec2 pixel);

/// Makes `Pick` overlook a node and all below it: the one thing that is being carried. Null ends that.
void LetPointerThrough(Node* carried);

/// Whether the player may click or drag this node now. Interface and farm ask alike; it is up to the
/// game's filter and to the canvas groups above the node.
bool MayClick(const Node& node);
/// Hands the engine the game's answer to that question, for as long as the owner is there.
void SetClickFilter(const Object* owner, std::function<bool(const Node&)> mayClick);

}  // namespace engine
