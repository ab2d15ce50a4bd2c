#pragma once

#include <string>
#include <string_view>

namespace game::LocalizationHelper {

/// "en", "ru" or "de", as the server is told.
std::string_view LocalizationCode();

/// What is left of `time` seconds at a progress from 0 to 1, as "75:05".
std::string TimeToString(float time, float progress);
/// Minutes and seconds as "01:40"; whole hours are dropped.
std::string GetLocalizedTimeSimple(float time);

}  // namespace game::LocalizationHelper
