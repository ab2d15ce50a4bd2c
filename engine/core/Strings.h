#pragma once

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

/// The pieces between any of the separators, trimmed; empty ones are left out.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators = " \t\r\n");

}  // namespace engine
