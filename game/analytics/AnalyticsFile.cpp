/*
 * Appends events and changed user properties to a file, one JSON object per line. Both go through
 * Write, which first moves a full file aside and then opens, extends and closes the current one.
 */
#include "game/analytics/AnalyticsFile.h"

#include <fstream>

#include <nlohmann/json.hpp>
#include <spdlog/spdlog.h>

#include "engine/device/Device.h"
#include "game/core/time/TimeUtils.h"

namespace game {
namespace {

using JsonLine = nlohmann::ordered_json;

// Turns each kind of parameter value into JSON. The two exact overloads win over the template,
// which passes the rest on unchanged.
struct ToJson {
    JsonLine operator()(std::monostate) const { return nullptr; }
    JsonLine operator()(const AnalyticsParameters::Enumerator& enumerator) const { return enumerator.Name; }
    JsonLine operator()(const auto& value) const { return value; }
};

}  // namespace

AnalyticsFile::AnalyticsFile(std::string_view fileName) : _path(Device::DataFolder() / fileName) {}

void AnalyticsFile::SetUserProperty(std::string_view name, std::string_view property) {
    // Stores the new value and compares the old one: setting "Level" to "2" twice writes one line.
    // The values live only in memory, so a new object writes them again.
    if (std::exchange(_properties[std::string(name)], property) == property)
        return;
    AnalyticsParameters value;
    value.Set("value", std::string(property));
    Write("property", name, value);
}

void AnalyticsFile::Write(const char* kind, std::string_view name, const AnalyticsParameters& parameters) {
    JsonLine line{{"time", TimeUtils::CurrentUnixTimeSeconds()}, {kind, name}, {"parameters", JsonLine::object()}};
    for (const auto& [key, value] : parameters.Entries())
        line["parameters"][key] = std::visit(ToJson(), value);

    std::error_code error;
    // Checked before writing, so a file can exceed the limit by its last line. If there is no file
    // yet, the error skips the renaming.
    if (const uintmax_t size = std::filesystem::file_size(_path, error); !error && size > MostBytes)
        std::filesystem::rename(_path, _path.string() + ".old", error);
    std::ofstream file(_path, std::ios::app);
    // Invalid UTF-8 is replaced instead of throwing. The flush by endl brings disk errors to light
    // before the check below.
    file << line.dump(-1, ' ', false, JsonLine::error_handler_t::replace) << std::endl;
    if (!file && !std::exchange(_hasFailed, true))
        spdlog::warn("Cannot write to {}", _path.string());
}

}  // namespace game
