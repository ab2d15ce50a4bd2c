#pragma once

namespace game {

enum class DeviceSizeType { Phone, Tablet };

namespace DeviceHelper {

/// -1 where the screen doesn't tell its density.
float CalcDeviceDiagonalSizeInInches();
/// By the screen's size.
DeviceSizeType GetDeviceType();
/// By the screen's shape: 16:9 and all that is longer is a phone.
DeviceSizeType GetCanvasType();

/// The system that this build runs on.
bool isAndroid();
bool isIphone();

}  // namespace DeviceHelper

namespace UiUtils {

/// A point is a 163rd of an inch; one pixel where the screen doesn't tell its density.
float PointsToPixels(float points);

}  // namespace UiUtils
}  // namespace game
