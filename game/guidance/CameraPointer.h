#pragma once

/// Moves the camera to what has called the player back, as the game opens. During a lesson it leaves the camera alone.
namespace game::CameraPointer {

/// Goes through the list `FocusPriority` of the camera settings, and looks at the first thing that the farm has. If it
/// has none of them, the camera stays.
void PointCameraOnStart();
/// Looks at what the last tapped notification told of. After the first call, every further tap on a notification does
/// so, too.
void PointCameraFromNotification();

}  // namespace game::CameraPointer
