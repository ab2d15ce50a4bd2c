#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include <fmt/format.h>

namespace game {

/// Fills the placeholders of a text that may come from anywhere:
///
///     {0}        the first parameter             {0:D2}, {0:00}   a whole number of at least two digits
///     {0,5}      right-aligned in five places    {0:F1}, {0:0.0}  a number with one decimal
///     {0,-5}     left-aligned                    {{ and }}        one brace
///
/// A placeholder that is ill-formed or has no parameter stays as it is. Without any parameters, so does the whole text.
std::string FormatText(std::string_view text, std::span<const std::string> parameters);

/// Turns texts and numbers into parameters for a text's placeholders.
template <class... Values>
std::vector<std::string> TextParameters(const Values&... values) {
    return {fmt::to_string(values)...};
}

}  // namespace game
