#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Describe.h"
#include "engine/core/Strings.h"
#include "game/Game.h"

namespace game::ParseUtils {

/// Reads a number with a decimal point or a decimal comma. 0 for a text that is no number.
float InvariantTryParseFloat(std::string_view text);

/// Finds an enumerator by its name in any letter case, or by its number.
template <DescribedEnum Enum>
std::optional<Enum> EnumeratorNamed(std::string_view name) {
    std::optional<Enum> found;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<Enum>>([&](auto each) {
        if (EqualsIgnoringCase(each.name, name) || name == std::to_string(static_cast<int>(each.value)))
            found = each.value;
    });
    return found;
}

}  // namespace game::ParseUtils
