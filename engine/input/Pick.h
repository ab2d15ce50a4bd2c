#pragma once

#include <functional>
#include <vector>

#include "engine/input/Collider.h"

namespace engine {

/// Everything under a pixel, front to back: the interface first, then what the cameras show.
std::vector<Hit> Pick(Vec2 pixel);

/// Whether the player may click or drag this node now. Interface and farm ask alike; without a filter all may.
bool MayClick(const Node& node);
/// Hands the engine the game's answer to that question, for as long as the owner is there.
void SetClickFilter(const Object* owner, std::function<bool(const Node&)> mayClick);

}  // namespace engine
