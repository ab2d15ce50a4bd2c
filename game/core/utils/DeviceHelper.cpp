/*
 * Judges the device by its screen: by size in inches, which needs the density, or by shape, which
 * doesn't.
 */
#include "game/core/utils/DeviceHelper.h"

#include "engine/device/Device.h"
#include "engine/draw/Screen.h"
#include "game/Game.h"

namespace game {
namespace {

constexpr float MaxPhoneSize = 6.5f;  // inches
// Just under 16:9, which is about 1.778, so that such screens count as phones.
constexpr float MinPhoneRatio = 1.77f;
constexpr float PointsPerInch = 163;

}  // namespace

float DeviceHelper::CalcDeviceDiagonalSizeInInches() {
    const float dpi = Device::Dpi();
    return dpi > 0 ? glm::length(Screen::Size()) / dpi : -1;
}

DeviceSizeType DeviceHelper::GetDeviceType() {
    // An unknown density gives -1 and therefore a phone. 1536 x 2048 pixels at 264 dpi are 2560 /
    // 264 = 9.7 inches, a tablet.
    return CalcDeviceDiagonalSizeInInches() >= MaxPhoneSize ? DeviceSizeType::Tablet : DeviceSizeType::Phone;
}

DeviceSizeType DeviceHelper::GetCanvasType() {
    const Vec2 size = Screen::Size();
    // Longer side over shorter, so turning the device changes nothing.
    const float ratio = glm::max(size.x, size.y) / glm::min(size.x, size.y);
    return ratio < MinPhoneRatio ? DeviceSizeType::Tablet : DeviceSizeType::Phone;
}

bool DeviceHelper::isAndroid() {
    return Device::Platform() == "Android";
}

bool DeviceHelper::isIphone() {
    return Device::Platform() == "iOS";
}

float UiUtils::PointsToPixels(float points) {
    const float dpi = Device::Dpi();
    // At 326 dpi, 10 points are 20 pixels.
    return dpi > 0 ? dpi * points / PointsPerInch : points;
}

}  // namespace game
