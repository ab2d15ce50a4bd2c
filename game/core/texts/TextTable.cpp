#include "game/core/texts/TextTable.h"

#include <algorithm>
#include <set>

#include <boost/algorithm/string/replace.hpp>

#include "engine/assets/Files.h"
#include "engine/core/Errors.h"
#include "engine/core/Strings.h"

namespace game {
namespace {

constexpr size_t LinesPerTerm = 4;

/// All lines, also the empty ones, but none after the last line break.
std::vector<std::string_view> LinesOf(std::string_view text) {
    constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(ByteOrderMark))
        text.remove_prefix(ByteOrderMark.size());

    std::vector<std::string_view> lines;
    while (!text.empty()) {
        lines.push_back(text.substr(0, text.find_first_of("\r\n")));
        text.remove_prefix(lines.back().size());
        text.remove_prefix(text.starts_with("\r\n") ? 2 : !text.empty());
    }
    return lines;
}

std::string Unescaped(std::string_view line) {
    return boost::replace_all_copy(std::string(line), "\\n", "\n");
}

bool IsRussian(std::string_view line) {
    return line.find_first_of("\xD0\xD1") != line.npos;  // how Cyrillic letters begin in UTF-8
}

/// Of the term that `lines` begin with, in a file where lines are missing or too many: the next Russian text shows
/// where the next key stands.
size_t GuessLength(std::span<const std::string_view> lines) {
    size_t length = 1;
    while (length < lines.size() && !(length + 1 < lines.size() && IsRussian(lines[length + 1])))
        ++length;
    return length % LinesPerTerm == 0 ? LinesPerTerm : length;
}

/// What stands in a text's braces: "0" and "1" for "{0} of {1}".
std::set<std::string_view> GapsIn(std::string_view text) {
    std::set<std::string_view> gaps;
    for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1))
        gaps.insert(text.substr(at + 1, text.find_first_of(",:}", at) - at - 1));
    return gaps;
}

/// Whether all languages have the same gaps, and nothing else in braces. A missing text is left in peace.
bool HaveSameGaps(std::span<const std::string_view> texts) {
    std::set<std::set<std::string_view>> gaps;
    for (const std::string_view text : texts) {
        if (!text.empty())
            gaps.insert(GapsIn(text));
    }
    const auto isNumber = [](std::string_view gap) { return gap.find_first_not_of("0123456789") == gap.npos; };
    return gaps.empty() || (gaps.size() == 1 && std::ranges::all_of(*gaps.begin(), isNumber));
}

}  // namespace

TextTable TextTable::FromContent() {
    TextTable table;
    for (const std::string& path : Files::List("texts", ".txt")) {
        try {
            table.Add(path, Files::Find(path).value().Read());
        } catch (const ContentError& error) {
            table._problems.emplace_back(error.what());
        }
    }
    return table;
}

void TextTable::Add(std::string_view fileName, std::string_view text) {
    const std::vector<std::string_view> lines = LinesOf(text);
    const bool isWhole = lines.size() % LinesPerTerm == 0;

    for (size_t line = 0, length = 0; line < lines.size(); line += length) {
        length = isWhole ? LinesPerTerm : GuessLength(std::span(lines).subspan(line));
        const auto report = [&](std::string_view problem) {
            _problems.push_back(fmt::format("{}:{}: the key '{}' {}", fileName, line + 1, lines[line], problem));
        };
        if (length != LinesPerTerm)
            report(fmt::format("has {} lines of text, but needs Russian, English and German", length - 1));

        if (!HaveSameGaps(std::span(lines).subspan(line + 1, length - 1)))
            report("needs the same gaps, as {0}, in all languages");

        const auto textAt = [&](size_t offset) { return offset < length ? Unescaped(lines[line + offset]) : ""; };
        const std::string key = ToLower(lines[line]);
        if (!_terms.try_emplace(key, Localization{key, textAt(1), textAt(2), textAt(3)}).second)
            report("is there twice");
    }
}

const Localization* TextTable::Find(std::string_view key) const {
    const auto found = _terms.find(ToLower(key));
    return found == _terms.end() ? nullptr : &found->second;
}

}  // namespace game
