#pragma once

#include <string_view>

namespace game::ParseUtils {

/// A number with a decimal point or a decimal comma; 0 for a text that is none.
float InvariantTryParseFloat(std::string_view text);

}  // namespace game::ParseUtils
