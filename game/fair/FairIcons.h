#pragma once

#include <functional>
#include <string>

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "game/Game.h"

namespace engine {
class Image;
class Node;
}  // namespace engine

// The small motions that the fair's windows and the screens of its games share.

namespace game {

constexpr float IconFlightSeconds = 1;

/// The picture of a kind of token: 0, 1 or 2.
std::string FairTokenIcon(int kind);
/// The picture of a game, for its card in the schedule.
std::string FairGameIcon(std::string_view game);

/// Activates the node, and lets it grow from nothing.
void PopUp(const Object* owner, Node* node);
/// Lets the node swell for a moment, as a counter that has gained.
void BumpUp(const Object* owner, Node* node);
/// Lets a copy of an inactive image fly between two `Node::Position`s, swelling on its way.
void FlyIcon(const Object* owner, const Image& prefab, std::string_view picture, Vec3 from, Vec3 to,
             std::function<void()> onArrival = {});

}  // namespace game
