#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

/// One character of a text, with what the tags before it say.
struct Character {
    char32_t Code = 0;
    float Size = 0;
    std::optional<Color> Ink;  ///< none: the text's own colour
    bool IsBold = false;
};

enum class Tags { Read, Show };

/// Replaces `characters` by those of a UTF-8 text. Bytes that are no UTF-8 become U+FFFD.
///
/// The tags are `<color=#RRGGBB>` (or `#RRGGBBAA`), `<size=N>`, `<size=N%>` (of `size`) and `<b>`. Each lasts until its
/// `</color>`, `</size>` or `</b>`, or to the end. Whatever else stands in angle brackets is text.
void ReadMarkup(std::string_view text, Tags tags, float size, std::vector<Character>& characters);

}  // namespace engine
