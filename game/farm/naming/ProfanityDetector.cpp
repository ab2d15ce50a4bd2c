/*
 * Searches names for listed words after bringing both to the same folded form. LettersOf drops
 * separators and folds each character, SpelledLength matches a word with repeats and look-alikes,
 * and TakeOutLast removes one match and tells whether it was embedded. CheckProfanity repeats this
 * over the list and counts. TrimName stands apart and shares only the test for invisible
 * characters.
 */
#include "game/farm/naming/ProfanityDetector.h"

#include <algorithm>
#include <optional>

#include "engine/core/Strings.h"
#include "game/Game.h"

namespace game {
namespace {

/// What may stand for a letter, beside itself.
constexpr std::pair<char32_t, std::u32string_view> LookAlikes[] = {
    {'a', U"@"}, {'b', U"i3"}, {'b', U"l3"}, {'c', U"("}, {'c', U"k"},  {'e', U"3"}, {'f', U"ph"},
    {'g', U"6"}, {'i', U"l"},  {'i', U"!"},  {'i', U"1"}, {'k', U"c"},  {'k', U"("}, {'k', U"|<"},
    {'l', U"1"}, {'l', U"!"},  {'l', U"i"},  {'o', U"0"}, {'q', U"9"},  {'s', U"$"}, {'s', U"5"},
    {'t', U"7"}, {'t', U"+"},  {'u', U"v"},  {'v', U"u"}, {'w', U"vv"}, {'z', U"2"},
};
// The two strings are matched by position and must stay equally long. They hold small letters
// only, so the case is folded before the lookup.
constexpr std::u32string_view CyrillicTwins = U"аеёкорсух", LatinTwins = U"aeekopcyx";

/// Lower case, and latin for a cyrillic letter that looks the same.
char32_t Folded(char32_t code) {
    const auto isBetween = [&](char32_t first, char32_t last) { return code >= first && code <= last; };
    // The multiplication sign lies among the accented capitals but has no small form; adding 0x20
    // would turn it into a division sign.
    if (isBetween(U'A', U'Z') || isBetween(U'А', U'Я') || (isBetween(U'À', U'Þ') && code != U'×'))
        code += 0x20;
    else if (isBetween(U'Ѐ', U'Џ'))
        code += 0x50;
    // For example, Ё is U+0401, becomes U+0451 by adding 0x50, and then a latin e.
    const size_t twin = CyrillicTwins.find(code);
    return twin != CyrillicTwins.npos ? LatinTwins[twin] : code;
}

// The ranges include both ends. The plain space, 0x20, is among them, which is why LettersOf makes
// an exception for it.
bool IsUnseen(char32_t code) {
    constexpr std::pair<char32_t, char32_t> Unseen[] = {{0, 0x20},        {0x7F, 0xA0},     {0xAD, 0xAD},
                                                        {0x2000, 0x200F}, {0x2028, 0x202F}, {0x205F, 0x206F},
                                                        {0x3000, 0x3000}, {0x3164, 0x3164}, {0xFEFF, 0xFEFF}};
    return std::ranges::any_of(Unseen, [&](auto range) { return code >= range.first && code <= range.second; });
}

/// Whether a folded character is a letter or a digit.
bool IsPartOfWords(char32_t code) {
    return (code >= 'a' && code <= 'z') || (code >= '0' && code <= '9') || code == '_' ||
           (code >= U'À' && code < 0x2000);
}

std::u32string LettersOf(std::string_view text) {
    std::u32string letters;
    while (!text.empty()) {
        const char32_t code = TakeCharacter(text);
        // Spaces stay because TakeOutLast needs them to see where words begin. The carriage return
        // of a list with Windows line ends is dropped here as well.
        if (code != '.' && code != ',' && code != ':' && (code == ' ' || !IsUnseen(code)))
            letters += Folded(code);
    }
    return letters;
}

/// The most of the text's beginning that spells the word; 0 where nothing does.
size_t SpelledLength(std::u32string_view text, std::u32string_view word) {
    // Where in the text the letters so far can end.
    std::vector<bool> ends(text.size() + 1);
    // Before the first letter, only the very beginning of the text is a possible end.
    ends[0] = true;
    size_t longest = 0;
    for (const char32_t letter : word) {
        std::vector<bool> next(ends.size());
        longest = 0;
        for (size_t at = 0; at < text.size(); ++at) {
            // Looking at next as well lets a letter repeat: for "bad" in "baaad", the a can end at
            // 2, 3 and 4, and the d then goes on from 4 to 5.
            if (!ends[at] && !next[at])
                continue;
            const auto allow = [&](std::u32string_view spelling) {
                if (text.substr(at).starts_with(spelling)) {
                    // The index stays within the vector, since the spelling has just been found to
                    // fit into the text.
                    next[at + spelling.size()] = true;
                    longest = std::max(longest, at + spelling.size());
                }
            };
            allow({&letter, 1});
            for (const auto& [meant, spelling] : LookAlikes) {
                if (meant == letter)
                    allow(spelling);
            }
        }
        // No spelling of this letter fits, so the word fails. The reset for each letter makes the
        // result 0 and not the length of a partial match.
        if (longest == 0)
            break;
        ends = std::move(next);
    }
    return longest;
}

/// Takes out the word's last occurrence with the signs and blanks after it. Gives whether letters were on both sides.
std::optional<bool> TakeOutLast(std::u32string& text, std::u32string_view word) {
    // The test comes before the decrement, so an empty text never enters the loop and begin 0 is
    // still tried.
    for (size_t begin = text.size(); begin-- > 0;) {
        size_t end = begin + SpelledLength(std::u32string_view(text).substr(begin), word);
        if (end == begin)
            continue;
        while (end < text.size() && !IsPartOfWords(text[end]))
            ++end;
        // Signs and blanks after the word are already skipped, so an end before the text's end
        // means that a letter or digit follows. With "bad" listed, "xbady" is embedded and "xbad"
        // is not.
        const bool isEmbedded = begin > 0 && text[begin - 1] != ' ' && end < text.size();
        text.erase(begin, end - begin);
        return isEmbedded;
    }
    return std::nullopt;
}

}  // namespace

ProfanityDetector::ProfanityDetector(std::string_view wordList) {
    // An empty line becomes an empty word, for which SpelledLength gives 0, so it never counts.
    for (const std::string_view line : Split(wordList, "\n"))
        _words.push_back(LettersOf(line));
}

ProfanityDetector::Finding ProfanityDetector::CheckProfanity(std::string_view data, int breakCount) const {
    std::u32string text = LettersOf(data);
    Finding finding;
    // Another pass is needed because a removal can join letters into a new match: "bbadad" loses
    // its inner "bad" and leaves "bad", which makes two. Each match shortens the text, so the loop
    // ends. The limit is tested between passes only, so the count can exceed breakCount.
    for (int before = -1; finding.BadWordCount > before && finding.BadWordCount < breakCount;) {
        before = finding.BadWordCount;
        for (const std::u32string& word : _words) {
            if (const std::optional<bool> isEmbedded = TakeOutLast(text, word)) {
                finding.IsEmbedded |= *isEmbedded;
                ++finding.BadWordCount;
            }
        }
    }
    return finding;
}

std::string TrimName(std::string_view name) {
    // These starting values cross over, so a name with nothing visible leaves begin after end and
    // gives an empty string.
    size_t begin = name.size(), end = 0;
    for (std::string_view rest = name; !rest.empty();) {
        // Offsets are in bytes but taken between whole characters, so no character is cut. "  Oak
        // Hill " gives 2 and 10, and the blank inside stays.
        const size_t at = name.size() - rest.size();
        if (!IsUnseen(TakeCharacter(rest))) {
            begin = std::min(begin, at);
            end = name.size() - rest.size();
        }
    }
    return begin < end ? std::string(name.substr(begin, end - begin)) : "";
}

}  // namespace game
