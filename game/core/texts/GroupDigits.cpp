#include "game/core/texts/GroupDigits.h"

namespace game {

std::string GroupDigits(int amount) {
    std::string text = std::to_string(amount);
    const int firstDigit = amount < 0 ? 1 : 0;
    for (int gap = static_cast<int>(text.size()) - 3; gap > firstDigit; gap -= 3)
        text.insert(gap, "\u00A0");
    return text;
}

}  // namespace game
