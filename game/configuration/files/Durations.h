#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

/// Times as documents spell them: [-][d.]hh:mm[:ss[.fffffff]], or a whole number of days.
namespace cfg {

/// Reads a time. None for a text that is no time.
std::optional<std::chrono::duration<double>> ParseDuration(std::string_view text);
std::string FormatDuration(std::chrono::duration<double> duration);

}  // namespace cfg
