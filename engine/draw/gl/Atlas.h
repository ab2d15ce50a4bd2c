#pragma once

#include "engine/draw/gl/Gl.h"
#include "engine/draw/gl/PictureCells.h"
#include "engine/draw/textures/Texture.h"

namespace engine {

/// All pictures that are being drawn, in one mipmapped, premultiplied texture, so that any mix of them is one batch.
/// It gives the room of pictures that are gone or long unused to new ones, and grows when that isn't enough. When
/// one frame shows more than the largest atlas holds, it takes the largest pictures at half their size from then on.
class Atlas {
public:
    Atlas();

    /// Where a picture lies, in texels; `Min` is its top left. It is brought in if need be, and the answer holds for
    /// this frame. An empty `picture` gives a white spot, and so does, for a frame or two, one for which there is no
    /// room.
    Rect Place(const Asset<Texture>& picture);

    /// The texture with all pictures. Ask for it after the last `Place` of a batch, which may have put a larger one in
    /// its place. A shader divides texels by its size.
    const gl::Texture& Sheet() const { return _sheet; }

    /// Called by the renderer before each frame.
    void BeginFrame();

private:
    void StartAnew();
    glm::ivec2 FittedSize(glm::ivec2 picture) const;
    bool TryGrow();
    void Upload(PictureCells::Cell& cell, const Bitmap& picture);

    int _longestPicture;
    PictureCells _cells;
    gl::Texture _sheet;
    Asset<Texture> _white;
    bool _hasOverflowed = false;
};

}  // namespace engine
