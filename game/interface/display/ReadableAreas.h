#pragma once

#include <vector>

#include "engine/core/Math.h"

namespace engine {
class Panel;
class Text;
}  // namespace engine

namespace game {

/// Where a text's letters stand, without the room around them, in its node's space; empty for one without any.
engine::Rect LettersOf(engine::Text& text);

/// Whether nothing can be read through a panel.
bool IsOpaque(const engine::Panel& panel);

enum class Readable { Texts, TextsAndButtons, AlsoSpeech };
/// Where the player can read something now, or press it as well, in pixels, so that whoever speaks or points can keep
/// clear of it. Speech counts only if asked for, and what lies behind a dimming never.
std::vector<engine::Rect> ReadableAreas(Readable kind);

}  // namespace game
