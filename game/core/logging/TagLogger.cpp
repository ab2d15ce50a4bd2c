#include "game/core/logging/TagLogger.h"

#include <boost/algorithm/string/split.hpp>

#include "engine/assets/Assets.h"
#include "engine/core/Parse.h"

namespace game {
namespace {

constexpr std::pair<std::string_view, std::string_view> ColorNames[] = {
    {"aqua", "#00FFFF"},    {"black", "#000000"},  {"blue", "#0000FF"},   {"brown", "#A52A2A"}, {"cyan", "#00FFFF"},
    {"fuchsia", "#FF00FF"}, {"gray", "#808080"},   {"green", "#008000"},  {"grey", "#808080"},  {"lime", "#00FF00"},
    {"magenta", "#FF00FF"}, {"maroon", "#800000"}, {"navy", "#000080"},   {"olive", "#808000"}, {"orange", "#FFA500"},
    {"purple", "#800080"},  {"red", "#FF0000"},    {"silver", "#C0C0C0"}, {"teal", "#008080"},  {"white", "#FFFFFF"},
    {"yellow", "#FFFF00"},
};

/// "orange" and "#F80" as the content spells colours.
std::string SpelledOut(std::string_view color) {
    for (const auto& [name, digits] : ColorNames) {
        if (EqualsIgnoringCase(color, name))
            return std::string(digits);
    }
    if (!color.starts_with('#') || color.size() > 5)
        return std::string(color);
    std::string doubled = "#";
    for (const char digit : color.substr(1))
        doubled.append(2, digit);
    return doubled;
}

std::optional<Color> ColorIn(std::string_view text) {
    try {
        const auto color = ParseAs<Color>(SpelledOut(text));
        return color == Color{0, 0, 0, 0} ? std::nullopt : std::optional(color);
    } catch (const ContentError&) {
        return std::nullopt;  // anything but a colour is how a tag says that it has none
    }
}

}  // namespace

std::optional<std::string> LogTag::Deserialize(std::string_view line) {
    std::vector<std::string> fields;
    boost::split(fields, line, [](char letter) { return letter == ';'; });
    if (fields.size() < 4)
        return std::nullopt;
    *this = {.Name = fields[1], .Color = ColorIn(fields[2]), .Enabled = fields[0] == "+"};
    return fields[3];
}

std::string LogTag::ToString() const {
    if (!Color)
        return Name;
    const glm::ivec4 bytes(glm::round(Color->ToVec4() * 255.0f));
    return fmt::format("<color=#{:02X}{:02X}{:02X}>{}</color>", bytes.r, bytes.g, bytes.b, Name);
}

const TagLogger& TagLogger::Settings() {
    static const TagLogger settings = [] {
        TagLogger read;
        if (const Asset<TextAsset> file = Load<TextAsset>("logger"))
            Guarded("Reading " + file->Path, [&] { read.LoadData(file->Text); });
        return read;
    }();
    return settings;
}

void TagLogger::LoadData(std::string_view text) {
    const std::string_view levels = text.substr(0, text.find('\n'));
    ReadActiveLogLevels(levels);
    ReadTags(text.substr(levels.size()));
}

void TagLogger::ReadActiveLogLevels(std::string_view line) {
    for (const std::string_view level : Split(line, ";"))
        ActiveLogLevels.insert(ParseAs<LogType>(level));
}

void TagLogger::ReadTags(std::string_view lines) {
    for (const std::string_view line : Split(lines, "\n")) {
        LogTag tag;
        if (const std::optional<std::string> className = tag.Deserialize(line))
            Tags[*className] = std::move(tag);
    }
}

}  // namespace game
