// The server's files and the settings hold only members that are read, each of its kind. A slip there is a silent one:
// a time that is a text takes the whole list from every player, and a letter whose condition is misspelt goes to all of
// them.

#include <algorithm>

#include "game/configuration/ContentChecker.h"
#include "game/network/NetworkSettings.h"
#include "game/network/Wire.h"
#include "game/start/GameRunnerSettings.h"

namespace game {
namespace {

using Wire::Json;

/// What may stand at a place, by an example: 0 for a whole number, "" for any text, "a|b" for one of those texts, and
/// null for whatever is no list or object. The one entry of a list stands for all, the member "*" for any name.
using Shape = Json;

Shape With(Shape shape, const Shape& more) {
    shape.update(more);
    return shape;
}

Shape ListOf(const Shape& entry) {
    return Json::array({entry});
}

template <class T>
Shape ShapeOf() {
    Shape shape = Json::object();
    if constexpr (Described<T>)
        ForEachMember<T>([&]<class Member>(Member) {
            shape[Member::name] = ShapeOf<std::remove_reference_t<decltype(std::declval<T&>().*Member::pointer)>>();
        });
    else if constexpr (IsInstanceOf<T, std::vector>)
        shape = ListOf(ShapeOf<typename T::value_type>());
    else
        shape = T();
    return shape;
}

const std::map<std::string, Shape>& ShapesOfFiles() {
    static const std::map<std::string, Shape> shapes = [] {
        const Shape times = {{"start", 0}, {"after", 0}, {"duration", 0}, {"every", 0}};
        const Shape counts = {{"*", 0}}, words = {{"En", ""}, {"De", ""}, {"Ru", ""}};
        const Shape headings = {{"title", ""}, {"description", ""}};
        const Shape texts = {{"en", headings}, {"de", headings}, {"ru", headings}};
        const Shape letter = {{"Title", words},
                              {"Description", words},
                              {"PreviewText", words},
                              {"HeaderTitle", words},
                              {"BodyTitle", words}};

        const Shape worker = {
            {"Name", ""}, {"VisualId", ""}, {"Skills", ListOf({{"Id", ""}, {"Level", 0}})}, {"PerkId", ""}};
        const Shape goods = {{"Title", ""},
                             {"Description", ""},
                             {"OldOfferProductId", ""},
                             {"Prefab", ""},
                             {"Reward", {{"Items", counts}, {"Heroes", counts}, {"SceneObjects", counts}}},
                             {"Worker", worker},
                             {"PiggyBankData", {{"MinToBuy", 0}, {"Max", 0}, {"MinProductId", ""}}}};
        const Shape offer = {
            {"id", 0},
            {"totalCount", 0},
            {"attributes", {{"purchaseID", ""}, {"salePercents", nullptr}, {"offerImage", ""}, {"items", goods}}},
            {"localizedStrings", texts}};
        const Shape exclusive = {{"id", 0},
                                 {"name", ""},
                                 {"attributes", {{"icon", ""}, {"hasText", nullptr}}},
                                 {"localizedStrings", texts},
                                 {"offers", ListOf(offer)}};

        const Shape preset = {{"id", 0},
                              {"attributes",
                               {{"type", "mail_news|mail_reward|RateUs|client_version"},
                                {"image", ""},
                                {"data",
                                 {{"Requirement", ""},
                                  {"NotificationLocale", ""},
                                  {"Icon", ""},
                                  {"LocalPicture", ""},
                                  {"Link", ""},
                                  {"DelaySeconds", 0},
                                  {"Items", counts},
                                  {"SkipReward", counts},
                                  {"RateReward", counts},
                                  {"Texts", letter},
                                  {"Version", ""},
                                  {"Links", {{"*", ""}}},
                                  {"Title", words},
                                  {"Description", words},
                                  {"Button", words}}}}}};
        const Shape income = {{"id", ""}, {"Type", "item|mail|building"}, {"items", counts}, {"msg", letter}};

        const Shape board = {{"id", ""},
                             {"type", "OrderBoard|Clean"},
                             {"attributes", {{"*", nullptr}}},
                             {"localizedStrings", texts},
                             {"intervals", ListOf({{"from", 0}, {"to", 0}, {"rewards", counts}})},
                             {"rivals", ListOf({{"name", ""}, {"level", 0}, {"score", 0}})}};
        const Shape product = {{"productId", ""}, {"type", "HardCurrency|SoftCurrency|Subscription"},
                               {"price", 0},      {"currency", ""},
                               {"enabled", true}, {"drop", counts}};
        return std::map<std::string, Shape>{
            {"server/bundles.json", ListOf({{"version", ""}, {"list", ListOf("")}, {"variants", ListOf("")}})},
            {"server/exclusives.json", ListOf(With(times, exclusive))},
            {"server/presets.json", ListOf(With(times, preset))},
            {"server/incomes.json", ListOf(With(times, income))},
            {"server/leaderboards.json", ListOf(With(times, board))},
            {"server/store.json", {{"key", ""}, {"products", {{"*", product}}}}},
            {"NetworkSettings.json", ShapeOf<NetworkSettings>()},
            {GameRunnerSettings::SettingsPath, ShapeOf<GameRunnerSettings>()},
        };
    }();
    return shapes;
}

class ShapeCheck {
public:
    ShapeCheck(ContentChecker& check, const std::string& path) : _check(check), _path(path) {
        if (const std::optional<ContentFile> file = Files::Find(path))
            _text = file->Read();
    }

    void Run(const Shape& shape) {
        // A file that is no JSON is reported by whoever reads it.
        const Json content = Json::parse(_text, nullptr, /*allow_exceptions=*/false, /*ignore_comments=*/true);
        if (!content.is_discarded())
            Compare(content, shape, "");
    }

private:
    void Compare(const Json& value, const Shape& shape, const std::string& name) {
        if (!Fits(value, shape))
            return Report(name, value, fmt::format("{} is no value for '{}'", value.dump(), name));
        if (shape.is_array()) {
            for (const Json& entry : value)
                Compare(entry, shape[0], name);
        }
        if (!shape.is_object())
            return;
        for (const auto& [key, member] : value.items()) {
            const auto known = shape.find(shape.contains("*") ? "*" : key);
            if (known != shape.end())
                Compare(member, *known, key);
            else
                Report(key, member, fmt::format("nobody reads '{}'", key));
        }
    }

    static bool Fits(const Json& value, const Shape& shape) {
        if (shape.is_null())
            return value.is_primitive();
        if (shape.is_number())
            return value.is_number_integer();
        if (!shape.is_string() || shape == "" || !value.is_string())
            return value.type() == shape.type();
        const std::string choices = shape;
        return std::ranges::count(Split(choices, "|"), std::string_view(value.get_ref<const std::string&>())) > 0;
    }

    /// The line is the first on which the member has such a value.
    void Report(const std::string& name, const Json& value, std::string_view problem) {
        const std::string start = value.is_primitive() ? value.dump()
                                  : value.is_array()   ? "["
                                                       : "{",
                          key = '"' + name + '"';
        size_t found = _text.find(key);
        for (size_t at = found; at != _text.npos; at = _text.find(key, at + 1)) {
            const size_t after = _text.find_first_not_of(" \t\r\n:", at + key.size());
            if (after != _text.npos && _text.compare(after, start.size(), start) == 0) {
                found = at;
                break;
            }
        }
        found = std::min(found, _text.size());
        _check.Report(fmt::format("{}:{}", _path, 1 + std::count(_text.begin(), _text.begin() + found, '\n')), problem);
    }

    ContentChecker& _check;
    const std::string& _path;
    std::string _text = "null";
};

const ContentRule jsonFilesAreRead([](ContentChecker& check) {
    for (const auto& [path, shape] : ShapesOfFiles()) {
        if (Files::Find(path))
            ShapeCheck(check, path).Run(shape);
    }
});

}  // namespace
}  // namespace game
