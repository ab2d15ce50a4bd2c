#pragma once

#include <memory>

#include <spdlog/fwd.h>

namespace game::LogUtils {

/// Writes log lines as "[09:05:03.042] Warning: <message>", in local time.
std::unique_ptr<spdlog::formatter> MakeFormatter();
/// Gives all log lines the form of `MakeFormatter`, from whichever thread they come.
void Register();

}  // namespace game::LogUtils
