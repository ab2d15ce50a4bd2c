#pragma once

#include <memory>

#include <spdlog/fwd.h>

namespace game::LogUtils {

/// Writes a message as "[09:05:03.042] Warning: …", in local time.
std::unique_ptr<spdlog::formatter> MakeFormatter();
/// Gives all log lines that form, from whichever thread they come.
void Register();

}  // namespace game::LogUtils
