/*
 * Packs named values into a JSON object of strings and unpacks them again, encoding each value
 * twice.
 */
#include "game/core/utils/JsonHelper.h"

#include <nlohmann/json.hpp>

namespace game::JsonHelper {

std::string ObjectDictionaryToJSON(const ObjectDictionary& dictionary) {
    // Starts as an object, so an empty dictionary gives "{}" and not "null".
    auto packed = nlohmann::json::object();
    // The number 5 is stored as the string "5", and the text "5" with its quotes inside the
    // string, so types survive.
    for (const auto& [name, value] : dictionary)
        packed[name] = value.dump();
    return packed.dump();
}

ObjectDictionary JSONToObjectDictionary(std::string_view json) {
    ObjectDictionary dictionary;
    for (const auto& [name, text] : nlohmann::json::parse(json).get<std::map<std::string, std::string>>())
        dictionary[name] = nlohmann::json::parse(text);
    return dictionary;
}

}  // namespace game::JsonHelper
