#pragma once

#include "game/farm/models/SceneObjectBase.h"

/// Objects without rules of their own: their views and the managers of their features give them meaning.
namespace game {

class Decor : public SceneObjectBase {};
class Barn : public SceneObjectBase {};
class OrderBoard : public SceneObjectBase {};
class TruckLogic : public SceneObjectBase {};
class EventDirectorTruck : public SceneObjectBase {};
/// Follows the finger until the player has found a place for a new building.
class PreviewObjectBase : public SceneObjectBase {};

}  // namespace game
