#pragma once

#include <charconv>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The text with A to Z in lower case, and all else as it is: meant for names and paths, not for what a player reads.
std::string ToLower(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

/// Whether two spellings mean one name, whatever their case, dashes and underscores: "top-right" and `TopRight`.
bool IsSameName(std::string_view a, std::string_view b);

/// Whether this byte of a UTF-8 text is the first of a character.
constexpr bool BeginsCharacter(char byte) {
    return (byte & 0xC0) != 0x80;
}

/// Takes the first character off a UTF-8 text that is not empty. Bytes that are no UTF-8 give U+FFFD.
char32_t TakeCharacter(std::string_view& text);

std::string_view Trim(std::string_view text);

/// The number that the whole text spells. Empty for any other text, and for a number that the type doesn't hold.
template <class Number>
std::optional<Number> NumberIn(std::string_view text, int base = 10) {
    Number number{};
    const char* const end = text.data() + text.size();
    std::from_chars_result read;
    if constexpr (std::integral<Number>)
        read = std::from_chars(text.data(), end, number, base);
    else
        read = std::from_chars(text.data(), end, number);
    return read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt;
}

/// The pieces between any of the separators, trimmed; empty ones are left out.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators = " \t\r\n");

}  // namespace engine
