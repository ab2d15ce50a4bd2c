#pragma once

#include <filesystem>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

/// Red, green and blue, already multiplied by the opacity, and the opacity.
using Pixel = glm::u8vec4;

/// Rounds to bytes and multiplies by the opacity.
Pixel ToPixel(Color color);

/// The pixels of a picture, to be worked on. Where one is only kept, a `Texture` needs far less memory.
class Bitmap {
public:
    /// `pixels` are the rows from the top. Throws if their number doesn't fit the size.
    Bitmap(glm::ivec2 size, std::vector<Pixel> pixels);

    /// From a picture file's bytes, on any thread. Throws where they are none.
    static Bitmap Decode(std::string_view bytes);
    /// What `colorAt` gives for each pixel's middle, in pixels from the top left.
    static Bitmap Paint(glm::ivec2 size, const std::function<Color(Vec2)>& colorAt);

    int Width() const { return _size.x; }
    int Height() const { return _size.y; }
    glm::ivec2 Size() const { return _size; }
    const std::vector<Pixel>& Pixels() const { return _pixels; }
    /// The colour at a pixel, counted from the top left; outside, that of the nearest edge.
    Color At(int x, int y) const;

    /// Half as wide and high, rounded up.
    Bitmap Halved() const;
    /// Its pixels at `gutter` from the top left of a larger picture, whose rest repeats their edges.
    Bitmap Padded(int gutter, glm::ivec2 size) const;
    /// Throws if the file cannot be written.
    void SavePng(const std::filesystem::path& file) const;

private:
    glm::ivec2 _size;
    std::vector<Pixel> _pixels;
};

}  // namespace engine
