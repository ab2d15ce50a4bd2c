#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/Describe.h"

namespace engine {

/// A value on its way into or out of a script. Of a table only the values at 1, 2, 3 … travel; functions come as nil.
class ScriptValue {
public:
    using Nil = std::monostate;
    using List = std::vector<ScriptValue>;

    std::variant<Nil, bool, double, std::string, List> Value;

    ScriptValue() = default;
    template <class T>
    requires std::is_arithmetic_v<T> ScriptValue(T value)
        : Value(static_cast<std::conditional_t<std::same_as<T, bool>, bool, double>>(value)) {}
    template <std::convertible_to<std::string_view> T>
    ScriptValue(const T& text) : Value(std::string(text)) {}
    template <class T>
    ScriptValue(const std::vector<T>& values) : Value(List(values.begin(), values.end())) {}
    template <class T>
    ScriptValue(const std::optional<T>& value) : ScriptValue(value ? ScriptValue(*value) : ScriptValue()) {}

    bool IsNil() const { return std::holds_alternative<Nil>(Value); }

    /// The value as a C++ type; throws a ContentError where it is none. A whole number is cut toward zero, and
    /// numbers and texts stand for each other as they do in Lua.
    template <class T>
    T As() const {
        if constexpr (std::same_as<T, ScriptValue>) {
            return *this;
        } else if constexpr (std::same_as<T, bool>) {
            return AsBool();
        } else if constexpr (std::same_as<T, int>) {
            return AsInt();
        } else if constexpr (std::floating_point<T>) {
            return static_cast<T>(AsNumber());
        } else if constexpr (std::same_as<T, std::string>) {
            return AsText();
        } else if constexpr (IsInstanceOf<T, std::optional>) {
            return IsNil() ? T() : T(As<typename T::value_type>());
        } else {
            static_assert(IsInstanceOf<T, std::vector>, "Scripts know no such type");
            T values;
            for (const ScriptValue& value : AsList())
                values.push_back(value.As<typename T::value_type>());
            return values;
        }
    }

    /// The value as messages show it: nil, true, 2.5, a text without quotes, {1, 2}.
    std::string ToText() const;

    bool operator==(const ScriptValue&) const = default;

private:
    bool AsBool() const;
    int AsInt() const;
    double AsNumber() const;
    std::string AsText() const;
    const List& AsList() const;
};

}  // namespace engine
