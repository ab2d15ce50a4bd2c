#pragma once

#include <optional>
#include <string>

#include "engine/draw/textures/Bitmap.h"

namespace engine {

/// The pixels of a picture that nobody looks at for now, packed. A picture with clear ground around it takes about a
/// twentieth of its size, and a tenth of a millisecond to unpack.
class PackedBitmap {
public:
    explicit PackedBitmap(const Bitmap& pixels);
    /// Makes a picture from the `Bytes` of another one of that size. Empty where they are damaged, or something else.
    static std::optional<PackedBitmap> FromBytes(std::string bytes, glm::ivec2 size);

    glm::ivec2 Size() const { return _size; }
    const std::string& Bytes() const { return _bytes; }
    Bitmap Unpacked() const;

private:
    PackedBitmap(std::string bytes, glm::ivec2 size) : _size(size), _bytes(std::move(bytes)) {}

    glm::ivec2 _size;
    std::string _bytes;
};

}  // namespace engine
