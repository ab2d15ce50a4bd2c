#pragma once

#include <vector>

#include "engine/core/Math.h"

namespace engine {
class Text;
}

namespace game {

/// Where a text's letters stand, without the room around them, in its node's space; empty for one without any.
engine::Rect LettersOf(engine::Text& text);

enum class Readable { Texts, TextsAndButtons };
/// Where the player can read something now, or press it as well, in pixels, so that whoever speaks or points can keep
/// clear of it. Other speech, hands and flights don't count, nor does what lies behind a dimming.
std::vector<engine::Rect> ReadableAreas(Readable kind);

}  // namespace game
