/*
 * Compares, cuts and decodes text byte by byte, without regard to the locale. Trimming and
 * splitting return views into the caller's text, which must outlive them.
 */
#include "engine/core/Strings.h"

#include <algorithm>
#include <bit>
#include <cstdint>

namespace engine {
namespace {

// Bytes beyond ASCII pass unchanged, so UTF-8 characters stay whole.
constexpr char Lower(char letter) {
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}

}  // namespace

std::string ToLower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), Lower);
    return lower;
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, Lower, Lower);
}

bool IsSameName(std::string_view a, std::string_view b) {
    // By hand, as templates are read by it: nearly always the first letters differ.
    const auto takeLetter = [](std::string_view& text) {
        // Separators are skipped before a letter is taken, so trailing ones count for nothing
        // either: "top-right_" still ends together with "TopRight".
        while (!text.empty() && (text.front() == '-' || text.front() == '_'))
            text.remove_prefix(1);
        const char letter = text.empty() ? '\0' : Lower(text.front());
        text.remove_prefix(std::min<size_t>(text.size(), 1));
        return letter;
    };
    for (;;) {
        const char letter = takeLetter(a);
        if (letter != takeLetter(b))
            return false;
        if (letter == '\0')
            return true;
    }
}

// The leading ones of the first byte give the length. For C3 A9 that is 2: C3 leaves 3, A9 adds
// its low six bits, and 3 << 6 | 0x29 is U+00E9.
char32_t TakeCharacter(std::string_view& text) {
    constexpr char32_t Replacement = 0xFFFD;
    const auto lead = uint8_t(text.front());
    text.remove_prefix(1);
    const int length = std::countl_one(lead);
    if (length == 0)
        return lead;
    // A single leading one marks a continuation byte without its lead. The byte is already taken
    // off, so a loop over broken text still advances.
    if (length == 1 || length > 4)
        return Replacement;

    char32_t code = lead & (0x7F >> length);
    for (int i = 1; i < length; ++i) {
        // The byte that breaks the sequence stays in the text, as it may begin the next character.
        if (text.empty() || std::countl_one(uint8_t(text.front())) != 1)
            return Replacement;
        code = code << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    constexpr char32_t SmallestOfLength[] = {0, 0, 0x80, 0x800, 0x10000};
    const bool isSurrogate = code >= 0xD800 && code <= 0xDFFF;
    // A code that a shorter sequence could hold is refused: C0 80 would decode to 0, below the
    // 0x80 where two bytes begin.
    return code < SmallestOfLength[length] || code > 0x10FFFF || isSurrogate ? Replacement : code;
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view Blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(Blanks);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

std::vector<std::string_view> Split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    for (size_t start = 0; start < text.size();) {
        // Without a further separator the piece runs to the end, and `start` then passes the size
        // and ends the loop.
        const size_t end = std::min(text.find_first_of(separators, start), text.size());
        if (const std::string_view piece = Trim(text.substr(start, end - start)); !piece.empty())
            pieces.push_back(piece);
        start = end + 1;
    }
    return pieces;
}

}  // namespace engine
