#pragma once

#include <filesystem>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

/// One pixel of a picture: red, green and blue, already multiplied by the opacity, and the opacity.
using Pixel = glm::u8vec4;

/// A colour as a pixel: rounded to bytes and multiplied by the opacity.
Pixel ToPixel(Color color);

/// The pixels of a picture, to be worked on. A picture that is only kept needs far less memory as a `Texture`.
class Bitmap {
public:
    /// `pixels` are the rows from the top. Throws if their number doesn't fit the size.
    Bitmap(glm::ivec2 size, std::vector<Pixel> pixels);

    /// Reads the bytes of a picture file, on any thread. Throws where they are no picture.
    static Bitmap Decode(std::string_view bytes);
    /// Paints a picture: `colorAt` gives the colour at each pixel's middle, which is counted in pixels from the top
    /// left.
    static Bitmap Paint(glm::ivec2 size, const std::function<Color(Vec2)>& colorAt);

    int Width() const { return _size.x; }
    int Height() const { return _size.y; }
    glm::ivec2 Size() const { return _size; }
    const std::vector<Pixel>& Pixels() const { return _pixels; }
    /// The colour at a pixel, counted from the top left; outside, that of the nearest edge.
    Color At(int x, int y) const;

    /// The picture at half its width and height, rounded up.
    Bitmap Halved() const;
    /// A larger picture with this one at `gutter` from its top left, whose rest repeats this one's edges.
    Bitmap Padded(int gutter, glm::ivec2 size) const;
    /// Throws if the file cannot be written.
    void SavePng(const std::filesystem::path& file) const;

private:
    glm::ivec2 _size;
    std::vector<Pixel> _pixels;
};

}  // namespace engine
