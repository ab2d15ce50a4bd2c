#pragma once

#include <limits>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include <nlohmann/json.hpp>

#include "engine/core/Describe.h"
#include "engine/core/Strings.h"
#include "game/Game.h"

/// JSON as servers speak it. Only for .cpp files.
namespace game::Wire {

using Json = nlohmann::ordered_json;

/// The text, or a value in it, is not what it should be. The message quotes nothing of it, which may hold a token.
struct Malformed : std::runtime_error {
    using runtime_error::runtime_error;
};

/// Reads a text, and throws `Malformed` if it is no JSON.
Json Parse(std::string_view text);
/// Writes a value without blanks. Bytes that are no UTF-8 are replaced.
std::string ToText(const Json& value);
/// The member of that name, in any letter case. Null if there is no such member, or no object.
const Json& Member(const Json& object, std::string_view name);

/// Reads a described record, or a part of one. Members that it doesn't have are ignored; what is missing or null keeps
/// its default. Throws `Malformed` for a value of another kind.
template <class T>
T Read(const Json& json) {
    const auto require = [&](bool fits) {
        if (!fits)
            throw Malformed(std::string("an unfitting ") + json.type_name());
    };
    T value{};
    if (json.is_null())
        return value;

    if constexpr (std::same_as<T, std::string>) {
        require(json.is_primitive());
        value = json.is_string() ? json.get<std::string>() : json.dump();
    } else if constexpr (std::same_as<T, bool>) {
        require(json.is_boolean());
        value = json.get<bool>();
    } else if constexpr (std::integral<T>) {
        require(json.is_number_unsigned() ? std::in_range<T>(json.get<uint64_t>())
                                          : json.is_number_integer() && std::in_range<T>(json.get<int64_t>()));
        value = json.get<T>();
    } else if constexpr (IsInstanceOf<T, std::vector>) {
        require(json.is_array());
        for (const Json& element : json)
            value.push_back(Read<typename T::value_type>(element));
    } else if constexpr (IsInstanceOf<T, std::map>) {
        require(json.is_object());
        for (const auto& member : json.items())
            value[member.key()] = Read<typename T::mapped_type>(member.value());
    } else {
        require(json.is_object());
        ForEachMember<T>([&](auto member) {
            auto& field = value.*member.pointer;
            field = Read<std::remove_reference_t<decltype(field)>>(Member(json, member.name));
        });
    }
    return value;
}

/// Reads an object's members in the order of the text, without their names.
template <class T>
std::vector<T> ReadValues(const Json& object) {
    if (!object.is_object())
        throw Malformed("no object");
    std::vector<T> values;
    for (const Json& member : object)
        values.push_back(Read<T>(member));
    return values;
}

}  // namespace game::Wire
