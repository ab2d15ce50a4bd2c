#pragma once

#include <map>
#include <string>
#include <string_view>

#include <nlohmann/json_fwd.hpp>

/// Named values as one text, the form in which a notification carries its data: a JSON object whose members are
/// strings, each the JSON text of a value.
namespace game::JsonHelper {

using ObjectDictionary = std::map<std::string, nlohmann::json>;

std::string ObjectDictionaryToJSON(const ObjectDictionary& dictionary);
/// Reads a text that `ObjectDictionaryToJSON` has made. Values stay plain data: no "$type" in them makes an object.
/// Throws a `nlohmann::json::exception` for any other text.
ObjectDictionary JSONToObjectDictionary(std::string_view json);

}  // namespace game::JsonHelper
