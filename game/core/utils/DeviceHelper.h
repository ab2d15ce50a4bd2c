#pragma once

namespace game {

enum class DeviceSizeType { Phone, Tablet };

namespace DeviceHelper {

/// The screen's diagonal in inches; -1 where the screen doesn't tell its density.
float CalcDeviceDiagonalSizeInInches();

// Only tests call this at present.

/// Tells phones from tablets by the screen's shape: 16:9 and all that is longer is a phone.
DeviceSizeType GetCanvasType();

// Nothing calls these at present.

/// Tells phones from tablets by the screen's size.
DeviceSizeType GetDeviceType();
// Whether the game was built for this system.
bool isAndroid();
bool isIphone();

}  // namespace DeviceHelper

namespace UiUtils {

/// Turns points into pixels. A point is a 163rd of an inch, or one pixel where the screen doesn't tell its density.
float PointsToPixels(float points);

}  // namespace UiUtils
}  // namespace game
