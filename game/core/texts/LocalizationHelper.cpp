/*
 * Turns seconds into "mm:ss" texts and names the current language by its code.
 */
#include "game/core/texts/LocalizationHelper.h"

#include <algorithm>
#include <cmath>

#include "game/core/texts/LocalizationEngine.h"

namespace game::LocalizationHelper {
namespace {

std::string MinutesAndSeconds(float time) {
    // Fractions are dropped, and a negative time shows as "00:00".
    const auto seconds = static_cast<int64_t>(std::max(0.0f, time));
    return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

}  // namespace

std::string_view LocalizationCode() {
    return NameOf(LocalizationEngine::CurrentLanguage());
}

std::string TimeToString(float time, float progress) {
    // At a progress of 0.25, 100 seconds leave 75: "01:15". Minutes may go beyond 59.
    return MinutesAndSeconds((1 - progress) * time);
}

std::string GetLocalizedTimeSimple(float time) {
    return MinutesAndSeconds(std::fmod(time, 3600.0f));
}

}  // namespace game::LocalizationHelper
