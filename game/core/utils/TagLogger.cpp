/*
 * Fills the active log levels and the table of tags from one settings text, and writes a tag's
 * name with its colour as markup.
 */
#include "game/core/utils/TagLogger.h"

#include <boost/algorithm/string/split.hpp>

#include "engine/core/Parse.h"

namespace game {
namespace {

std::optional<Color> ColorIn(std::string_view text) {
    try {
        return ParseAs<Color>(text);
    } catch (const ContentError&) {
        return std::nullopt;  // anything but a colour is how a tag says that it has none
    }
}

}  // namespace

std::string LogTag::ToString() const {
    if (!Color)
        return Name;
    const glm::ivec4 bytes(glm::round(Color->ToVec4() * 255.0f));
    return fmt::format("<color=#{:02X}{:02X}{:02X}>{}</color>", bytes.r, bytes.g, bytes.b, Name);
}

void TagLogger::LoadData(std::string_view text) {
    // Without a line break, `find` gives npos: the whole text is levels, and no tags follow.
    const std::string_view levels = text.substr(0, text.find('\n'));
    for (const std::string_view level : Split(levels, ";"))
        ActiveLogLevels.insert(ParseAs<LogType>(level));

    for (const std::string_view line : Split(text.substr(levels.size()), "\n")) {
        std::vector<std::string> fields;
        boost::split(fields, line, [](char letter) { return letter == ';'; });
        // Empty fields count, so "+;Net;;net" has four; shorter lines are skipped. A repeated key
        // in the fourth field replaces the earlier tag.
        if (fields.size() >= 4)
            Tags[fields[3]] = {.Name = fields[1], .Color = ColorIn(fields[2]), .Enabled = fields[0] == "+"};
    }
}

}  // namespace game
