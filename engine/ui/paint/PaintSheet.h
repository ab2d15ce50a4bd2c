#pragma once

#include <optional>
#include <unordered_map>

#include "engine/draw/gl/Gl.h"
#include "engine/draw/gl/PictureCells.h"
#include "engine/draw/textures/Texture.h"

namespace engine {

struct DistanceField;

/// The one texture from which the interface draws its letters and icons, so that any mix of them is one batch.
///
/// Unlike the scene's `Atlas` it has no mipmaps, which cost a software renderer dearly: a flat picture has one size on
/// the screen, so it comes in halved as often as that size asks for.
class PaintSheet {
public:
    PaintSheet();

    /// Where a glyph or a picture lies, in texels; `Min` is its top left. It is brought in if need be; empty if the
    /// sheet is full.
    std::optional<Rect> Place(const DistanceField& glyph);
    std::optional<Rect> Place(const Asset<Texture>& picture, int halvings);

    /// Forgets everything, for a sheet that is full of what is in use. What still shows comes in anew.
    void MakeRoom();
    void BeginFrame() { _cells.BeginFrame(); }
    const gl::Texture& Pixels() const { return _texture; }

private:
    Rect Write(glm::ivec2 at, const Bitmap& picture);

    PictureCells _cells;
    gl::Texture _texture;
    std::unordered_map<unsigned, Rect> _glyphs;
};

}  // namespace engine
