/*
 * Reads numbers leniently, whatever the device's language.
 */
#include "game/core/utils/ParseUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Strings.h"

namespace game::ParseUtils {

float InvariantTryParseFloat(std::string_view text) {
    std::string digits(engine::Trim(text));
    std::ranges::replace(digits, ',', '.');
    // A plus is cut off before reading, except in "+-5", which would otherwise turn into -5.
    const bool hasPlus = digits.starts_with('+') && !digits.starts_with("+-");

    const float number = engine::NumberIn<float>(std::string_view(digits).substr(hasPlus)).value_or(0);
    // Infinity and NaN count as no number.
    return std::isfinite(number) ? number : 0;
}

}  // namespace game::ParseUtils
