#include "game/core/texts/TextTable.h"

#include <boost/algorithm/string/replace.hpp>

#include "engine/assets/Files.h"
#include "engine/core/Errors.h"
#include "engine/core/Strings.h"

namespace game {
namespace {

constexpr size_t LinesPerTerm = 4;

/// With the empty ones, but without one after the last line break.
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
    if (!isWhole)
        _problems.push_back(fmt::format("{} has {} lines, but each term needs four", fileName, lines.size()));

    for (size_t line = 0; line + LinesPerTerm <= lines.size(); line += LinesPerTerm) {
        const std::string key = ToLower(lines[line]);
        Localization term{key, Unescaped(lines[line + 1]), Unescaped(lines[line + 2]), Unescaped(lines[line + 3])};
        // After a missing line, texts stand where keys belong: their twins are no news.
        if (!_terms.try_emplace(key, std::move(term)).second && isWhole)
            _problems.push_back(fmt::format("{}:{}: the key '{}' is there twice", fileName, line + 1, lines[line]));
    }
}

const Localization* TextTable::Find(std::string_view key) const {
    const auto found = _terms.find(ToLower(key));
    return found == _terms.end() ? nullptr : &found->second;
}

}  // namespace game
