#pragma once

#include <string_view>

#include "game/configuration/Catalogue.h"

/// Shows the player, as the game opens, what has called them back. During a lesson it leaves the camera alone.
namespace game::CameraPointer {

/// At the first thing of the camera settings' `FocusPriority` that the farm has; without any, the camera stays.
void PointCameraOnStart();
/// At what the last tapped notification told of. From the start on, each tap does it.
void PointCameraFromNotification();

/// "Small", "Medium" or "Big".
std::string_view SlotTypeOf(const cfg::Size* size);

}  // namespace game::CameraPointer
