/*
 * Walks through a text once from left to right and copies it, putting parameters in place of
 * well-formed placeholders. Each placeholder is taken apart from its end: first the format, then
 * the width, then the index. If one part is wrong, the whole placeholder is refused and its
 * characters are copied like the rest.
 */
#include "game/core/texts/FormatText.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/core/Strings.h"

namespace game {
namespace {

/// No text can ask for more blanks or digits than this.
constexpr int LongestField = 99;

// None for what is no number or lies outside `shortest` to LongestField. This bounds the memory
// that a text can make the formatting use.
std::optional<int> FieldLengthIn(std::string_view text, int shortest) {
    const std::optional<int> length = engine::NumberIn<int>(engine::Trim(text));
    return length && *length >= shortest && *length <= LongestField ? length : std::nullopt;
}

/// Cuts the separator and what follows off the text, and gives what followed.
std::optional<std::string_view> CutOff(std::string_view& text, char separator) {
    const size_t at = text.find(separator);
    if (at == text.npos)
        return std::nullopt;
    // The exchange returns the old view while `text` gets the shorter one: "0,5:D2" cut at ':'
    // leaves "0,5" and gives "D2".
    return std::exchange(text, text.substr(0, at)).substr(at + 1);
}

struct NumberFormat {
    int Digits = 1;
    int Decimals = 0;
};

std::optional<NumberFormat> NumberFormatIn(std::string_view text) {
    if (text.find_first_of("DdFf") == 0) {
        const bool isWhole = text[0] == 'D' || text[0] == 'd';
        // A letter alone has a default: "D" means one digit, "F" two decimals.
        const std::optional<int> count = text.size() > 1 ? FieldLengthIn(text.substr(1), 0) : isWhole ? 1 : 2;
        if (!count)
            return std::nullopt;
        return isWhole ? NumberFormat{.Digits = *count} : NumberFormat{.Decimals = *count};
    }
    const auto isZeros = [](std::string_view part) {
        return part.size() <= LongestField && part.find_first_not_of('0') == part.npos;
    };
    // "00.0" gives two digits and one decimal. A format without a zero before the point is
    // refused.
    const std::string_view decimals = CutOff(text, '.').value_or("");
    if (text.empty() || !isZeros(text) || !isZeros(decimals))
        return std::nullopt;
    return NumberFormat{static_cast<int>(text.size()), static_cast<int>(decimals.size())};
}

/// What is no number stays as it is.
std::string Formatted(const std::string& value, NumberFormat format) {
    const std::optional<double> number = engine::NumberIn<double>(value);
    if (!number || !std::isfinite(*number))
        return value;
    // The width counts the sign and the point too, so they are added to the digits: -5 as "D2"
    // needs 3 places for "-05", and 3.14 as "00.0" needs 4 for "03.1".
    const int length = std::signbit(*number) + format.Digits + (format.Decimals > 0 ? format.Decimals + 1 : 0);
    return fmt::format("{:0{}.{}f}", *number, length, format.Decimals);
}

/// What stands for the text between a placeholder's braces; none if that is ill-formed.
std::optional<std::string> Filling(std::string_view placeholder, std::span<const std::string> parameters) {
    // The format has to be cut off before the width, or a comma in it would be taken for the
    // width's separator. After both cuts only the index is left.
    const std::optional<std::string_view> formatText = CutOff(placeholder, ':');
    const std::optional<int> width = FieldLengthIn(CutOff(placeholder, ',').value_or("0"), -LongestField);
    const std::optional<size_t> index = engine::NumberIn<size_t>(placeholder);
    const std::optional<NumberFormat> format = NumberFormatIn(formatText.value_or("0"));
    if (!index || *index >= parameters.size() || !width || !format)
        return std::nullopt;

    // Without a colon the parameter is used as it is, even if it is a number; the "0" above only
    // lets the check pass.
    const std::string value = formatText ? Formatted(parameters[*index], *format) : parameters[*index];
    return *width < 0 ? fmt::format("{:<{}}", value, -*width) : fmt::format("{:>{}}", value, *width);
}

}  // namespace

std::string FormatText(std::string_view text, std::span<const std::string> parameters) {
    if (parameters.empty())
        return std::string(text);

    std::string result;
    while (!text.empty()) {
        // If another opening brace comes before the closing one, this brace begins no placeholder.
        // So "{{0}}" becomes "{0}" and isn't filled.
        const size_t close = text.starts_with('{') ? text.find_first_of("{}", 1) : text.npos;
        const bool isPlaceholder = close != text.npos && text[close] == '}';
        if (const auto filling = isPlaceholder ? Filling(text.substr(1, close - 1), parameters) : std::nullopt) {
            // The filling goes straight to the result and is not searched again, so braces in a
            // parameter stay as they are.
            result += *filling;
            text.remove_prefix(close + 1);
        } else {
            result += text.front();
            text.remove_prefix(text.starts_with("{{") || text.starts_with("}}") ? 2 : 1);
        }
    }
    return result;
}

}  // namespace game
