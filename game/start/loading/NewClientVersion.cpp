#include "game/start/loading/NewClientVersion.h"

#include "engine/core/Parse.h"
#include "game/network/NetworkEngine.h"
#include "game/network/Wire.h"

namespace game {
namespace {

std::optional<Localization> ReadTerm(const Wire::Json& data, std::string_view name) {
    const Wire::Json& term = Wire::Member(data, name);
    return term.is_null() ? std::nullopt : std::optional(Wire::Read<Localization>(term));
}

NewClientVersion ReadAnnouncement(const Wire::Json& data) {
    const Wire::Json& links = Wire::Member(data, "Links");
    if (!links.is_object())
        throw Wire::Malformed("no links");
    NewClientVersion announced{.Version = Wire::Read<std::string>(Wire::Member(data, "Version")),
                               .Link = Wire::Read<std::string>(Wire::Member(links, NetworkEngine::Platform())),
                               .Title = ReadTerm(data, "Title"),
                               .Description = ReadTerm(data, "Description"),
                               .Button = ReadTerm(data, "Button")};
    ParseVersion(announced.Version);
    return announced;
}

}  // namespace

std::vector<int> ParseVersion(std::string_view text) {
    std::vector<int> numbers;
    for (const std::string_view number : Split(text, "."))
        numbers.push_back(ParseAs<int>(number));
    const bool isWhole = std::ranges::count(text, '.') + 1 == std::ssize(numbers);
    if (!isWhole || numbers.size() < 2 || numbers.size() > 4 || std::ranges::min(numbers) < 0)
        throw std::runtime_error(fmt::format("'{}' is no version number", text));
    return numbers;
}

std::optional<NewClientVersion> NewClientVersion::Among(const std::vector<PresetInfo>& presets) {
    for (const PresetInfo& preset : presets) {
        const auto type = preset.attributes.find("type"), data = preset.attributes.find("data");
        if (type == preset.attributes.end() || type->second != NetworkEngine::PresetTypes::ForceUpdate)
            continue;
        if (data == preset.attributes.end())
            break;
        return ReadAnnouncement(Wire::Parse(data->second));
    }
    return std::nullopt;
}

}  // namespace game
