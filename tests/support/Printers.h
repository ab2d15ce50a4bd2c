#pragma once

#include <ostream>

#include <gtest/gtest.h>

#include "engine/core/Describe.h"
#include "engine/core/Math.h"
#include "engine/script/ScriptValue.h"

// What failed tests say of values that the test library doesn't know: "{Count: 4, ItemName: "Egg", Type: Items}" in
// place of their bytes. The precompiled headers bring this to every test.

namespace glm {

template <int Length>
void PrintTo(const vec<Length, float>& value, std::ostream* out) {
    for (int axis = 0; axis < Length; ++axis)
        *out << (axis ? " " : "") << value[axis];
}

}  // namespace glm

namespace engine {

inline void PrintTo(const Rect& rect, std::ostream* out) {
    *out << rect.Min.x << ' ' << rect.Min.y << " to " << rect.Max.x << ' ' << rect.Max.y;
}

inline void PrintTo(const Color& color, std::ostream* out) {
    *out << color.R << ' ' << color.G << ' ' << color.B << ' ' << color.A;
}

inline void PrintTo(const ScriptValue& value, std::ostream* out) {
    *out << value.ToText();
}

/// Prints a described record with its members, and a document of the configuration in its own words.
template <Described Record>
void PrintTo(const Record& record, std::ostream* out) {
    if constexpr (requires { ToString(record); }) {
        *out << '{' << ToString(record) << '}';
    } else {
        const char* before = "{";
        ForEachMember<Record>([&](auto member) {
            *out << before << member.name << ": " << testing::PrintToString(record.*member.pointer);
            before = ", ";
        });
        *out << '}';
    }
}

/// Prints the name of an enumerator, or its number if its type isn't described.
template <class Enum>
requires std::is_enum_v<Enum>
void PrintTo(const Enum& value, std::ostream* out) {
    std::string_view name;
    if constexpr (DescribedEnum<Enum>)
        name = NameOf(value);
    name.empty() ? *out << +static_cast<std::underlying_type_t<Enum>>(value) : *out << name;
}

}  // namespace engine

// The test library looks for printers only in the namespace of what it prints.
namespace cfg {
using engine::PrintTo;
}
namespace game {
using engine::PrintTo;
namespace Merge2048 {
using engine::PrintTo;
}
namespace slice {
using engine::PrintTo;
}
namespace tractor {
using engine::PrintTo;
}
}  // namespace game
