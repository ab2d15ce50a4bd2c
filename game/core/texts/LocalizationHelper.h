#pragma once

#include <string>
#include <string_view>

namespace game::LocalizationHelper {

/// A time in minutes and seconds: "01:40". Whole hours are dropped.
std::string GetLocalizedTimeSimple(float time);

// Only tests call these at present.

/// The current language as the server is told it: "en", "ru" or "de".
std::string_view LocalizationCode();
/// What is left of `time` seconds at a progress from 0 to 1, in minutes and seconds: "75:05".
std::string TimeToString(float time, float progress);

}  // namespace game::LocalizationHelper
