#pragma once

#include <string_view>

#include "engine/draw/textures/Texture.h"

namespace engine {

struct TextStyle;

/// Paints one line of text in the middle of a clear picture, made smaller until it fits: lettering for a `Sprite` in
/// the world. A unit of the style is a pixel. Tags show as they stand, and outlines are left out.
Asset<Texture> PaintText(std::string_view text, const TextStyle& style, glm::ivec2 size);

}  // namespace engine
