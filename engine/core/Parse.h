#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/Errors.h"
#include "engine/core/Math.h"
#include "engine/core/Strings.h"

/// Values as content files spell them. Each `Parse` throws a ContentError for a text that is no such value.
/// A further type joins by a `Parse` overload in its own namespace.
namespace engine {

void Parse(std::string_view text, bool& value);
void Parse(std::string_view text, int& value);
void Parse(std::string_view text, float& value);
void Parse(std::string_view text, std::string& value);
/// A vector is written as numbers with blanks between; a single number stands for all of them.
void Parse(std::string_view text, Vec2& value);
void Parse(std::string_view text, Vec3& value);
void Parse(std::string_view text, Vec4& value);
/// A colour is written as "#RRGGBB" or "#RRGGBBAA".
void Parse(std::string_view text, Color& value);

/// The enumerator of this name, in any spelling: "top-right" is `TopRight`. Empty if there is none.
template <DescribedEnum E>
std::optional<E> EnumByName(std::string_view name) {
    std::optional<E> found;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<E>>([&](auto enumerator) {
        if (!found && IsSameName(name, enumerator.name))
            found = enumerator.value;
    });
    return found;
}

template <DescribedEnum E>
void Parse(std::string_view text, E& value) {
    const std::optional<E> found = EnumByName<E>(text);
    if (!found)
        throw ContentError("'{}' is none of the known choices", text);
    value = *found;
}

template <class T>
concept Parsable = requires(std::string_view text, T& value) {
    Parse(text, value);
};

template <Parsable T>
void Parse(std::string_view text, std::optional<T>& value) {
    T parsed{};
    Parse(text, parsed);
    value = std::move(parsed);
}

/// A list is written as values with commas between.
template <Parsable T>
void Parse(std::string_view text, std::vector<T>& values) {
    std::vector<T> parsed;
    for (const std::string_view piece : Split(text, ",")) {
        T value{};
        Parse(piece, value);
        parsed.push_back(std::move(value));
    }
    values = std::move(parsed);
}

template <class T>
T ParseAs(std::string_view text) {
    T value{};
    Parse(text, value);
    return value;
}

}  // namespace engine
