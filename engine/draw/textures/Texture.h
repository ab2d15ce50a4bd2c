#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/assets/Assets.h"
#include "engine/draw/textures/PackedBitmap.h"

namespace engine {

/// A picture in memory. It needs no graphics device: the `Atlas` takes it there when it is first drawn.
///
/// Windows that were open once hold hundreds of pictures that nobody sees, so a texture keeps its pixels packed.
class Texture {
public:
    /// An ".xml" is a template, of whose bodies a picture is drawn: see ModelPicture.h.
    static constexpr std::string_view Extensions[] = {".png", ".webp", ".jpg", ".jpeg", ".svg", ".xml"};
    /// How many pictures the cache keeps that nobody holds. A player comes past hundreds, and each can be read again in
    /// a moment.
    static constexpr size_t MostUnheld = 40;
    static Asset<Texture> Decode(const ContentFile& file);
    /// A coloured tile with the initials of the path's last part.
    static Asset<Texture> Placeholder(std::string_view path);

    Texture(std::string name, PackedBitmap pixels) : _name(std::move(name)), _pixels(std::move(pixels)) {}

    /// `Bitmap::Paint` as a texture.
    static Asset<Texture> Paint(std::string name, int width, int height, const std::function<Color(Vec2)>& colorAt);

    /// The path of its file, or what it was called when it was made.
    const std::string& Name() const { return _name; }
    int Width() const { return _pixels.Size().x; }
    int Height() const { return _pixels.Size().y; }
    Vec2 Size() const { return Vec2(_pixels.Size()); }
    Bitmap Unpacked() const { return _pixels.Unpacked(); }

private:
    std::string _name;
    PackedBitmap _pixels;
};

}  // namespace engine
