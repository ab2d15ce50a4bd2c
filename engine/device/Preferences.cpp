#include "engine/device/Preferences.h"

#include <nlohmann/json.hpp>

#include "engine/assets/Files.h"
#include "engine/core/Errors.h"
#include "engine/device/BrokenFile.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"

namespace engine::Preferences {
namespace {

using Json = nlohmann::json;

std::filesystem::path file;
Json::object_t values;

Json::object_t Read() {
    std::error_code ignored;
    if (!std::filesystem::exists(file, ignored))
        return {};
    try {
        return Json::parse(Files::ReadFromDisk(file)).get<Json::object_t>();
    } catch (const Json::parse_error& error) {
        // The error's own text quotes the last word read, which may be a password.
        PutAside(file, fmt::format("no JSON at byte {}", error.byte));
    } catch (const std::exception& error) {
        PutAside(file, error.what());
    }
    return {};
}

Json::object_t& Values() {
    if (const auto wanted = Device::DataFolder() / "preferences.json"; wanted != file) {
        file = wanted;
        values = Read();
    }
    return values;
}

void Write() {
    Guarded("Saving the preferences",
            [] { ReplaceFile(file, Json(values).dump(2, ' ', false, Json::error_handler_t::replace)); });
}

Json Get(const std::string& key) {
    return Has(key) ? values[key] : Json();
}

void Set(const std::string& key, const Json& value) {
    Values()[key] = value;
    Write();
}

}  // namespace

bool Has(const std::string& key) {
    return Values().contains(key);
}

std::string GetText(const std::string& key, std::string_view fallback) {
    const Json value = Get(key);
    return value.is_string() ? value.get<std::string>() : std::string(fallback);
}

int GetInt(const std::string& key, int fallback) {
    const Json value = Get(key);
    return value.is_number_integer() ? value.get<int>() : fallback;
}

void SetText(const std::string& key, std::string_view text) {
    Set(key, text);
}

void SetInt(const std::string& key, int number) {
    Set(key, number);
}

void Remove(const std::string& key) {
    if (Values().erase(key) > 0)
        Write();
}

void RemoveAll() {
    Values().clear();
    Write();
}

}  // namespace engine::Preferences
