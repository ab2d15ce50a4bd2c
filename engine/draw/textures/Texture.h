#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/core/Math.h"

namespace engine {

/// Red, green and blue, already multiplied by the opacity, and the opacity.
using Pixel = glm::u8vec4;

/// A picture in memory. It needs no graphics device: the `Atlas` takes it there when it is first drawn.
class Texture {
public:
    /// The last is a template, of whose bodies a picture is drawn: see ModelPicture.h.
    static constexpr std::string_view Extensions[] = {".png", ".webp", ".jpg", ".jpeg", ".svg", ".xml"};
    /// An icon takes a quarter of a megabyte, and a player comes past hundreds of them.
    static constexpr size_t MostUnheld = 40;
    static Asset<Texture> Decode(const ContentFile& file);
    /// A coloured tile with the initials of the path's last part.
    static Asset<Texture> Placeholder(std::string_view path);

    /// `pixels` are the rows from the top. Throws if their number doesn't fit the size.
    Texture(std::string name, int width, int height, std::vector<Pixel> pixels);

    /// A picture of what `colorAt(Vec2)` gives for each pixel's middle, in pixels from the top left.
    static Asset<Texture> Paint(std::string name, int width, int height, const std::function<Color(Vec2)>& colorAt);

    /// The path of its file, or what it was called when it was made.
    const std::string& Name() const { return _name; }
    int Width() const { return _width; }
    int Height() const { return _height; }
    Vec2 Size() const { return Vec2(_width, _height); }
    const std::vector<Pixel>& Pixels() const { return _pixels; }
    /// The colour at a pixel, counted from the top left; outside, that of the nearest edge.
    Color At(int x, int y) const;

    /// Half as wide and high, rounded up.
    Texture Halved() const;
    /// Its pixels at `gutter` from the top left of a larger picture, whose rest repeats their edges.
    Texture Padded(int gutter, glm::ivec2 size) const;
    /// Throws if the file cannot be written.
    void SavePng(const std::filesystem::path& file) const;

private:
    std::string _name;
    int _width, _height;
    std::vector<Pixel> _pixels;
};

/// Rounds to bytes and multiplies by the opacity.
Pixel ToPixel(Color color);

}  // namespace engine
