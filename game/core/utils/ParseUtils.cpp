#include "game/core/utils/ParseUtils.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/core/Strings.h"

namespace game::ParseUtils {

float InvariantTryParseFloat(std::string_view text) {
    std::string digits(engine::Trim(text));
    std::ranges::replace(digits, ',', '.');
    const bool hasPlus = digits.starts_with('+') && !digits.starts_with("+-");

    float number = 0;
    const char* const end = digits.data() + digits.size();
    const bool isNumber = std::from_chars(digits.data() + hasPlus, end, number).ptr == end;
    return isNumber && std::isfinite(number) ? number : 0;
}

}  // namespace game::ParseUtils
