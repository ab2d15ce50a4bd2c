#include "engine/draw/textures/PackedBitmap.h"

#include <memory>

#include <zstd.h>

#include "engine/core/Errors.h"

namespace engine {
namespace {

/// The level of compression: a slower one would save little more.
constexpr int FastestLevel = 1;

/// The pixels of a packed picture; empty where the bytes are no picture of that size.
std::optional<std::vector<Pixel>> TryUnpack(std::string_view bytes, glm::ivec2 size) {
    std::vector<Pixel> pixels(static_cast<size_t>(size.x) * size.y);
    const size_t length = pixels.size() * sizeof(Pixel);
    if (ZSTD_decompress(pixels.data(), length, bytes.data(), bytes.size()) != length)
        return std::nullopt;
    return pixels;
}

}  // namespace

PackedBitmap::PackedBitmap(const Bitmap& pixels) : _size(pixels.Size()) {
    const size_t length = pixels.Pixels().size() * sizeof(Pixel);
    std::string bytes(ZSTD_compressBound(length), '\0');
    const std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), ZSTD_freeCCtx);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, FastestLevel);
    // By this sum, a damaged file is told from a whole one.
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1);
    const size_t packed = ZSTD_compress2(packer.get(), bytes.data(), bytes.size(), pixels.Pixels().data(), length);
    if (ZSTD_isError(packed))
        throw std::runtime_error(fmt::format("Cannot pack a picture: {}", ZSTD_getErrorName(packed)));
    _bytes = bytes.substr(0, packed);
}

std::optional<PackedBitmap> PackedBitmap::FromBytes(std::string bytes, glm::ivec2 size) {
    return TryUnpack(bytes, size) ? std::optional(PackedBitmap(std::move(bytes), size)) : std::nullopt;
}

Bitmap PackedBitmap::Unpacked() const {
    return {_size, TryUnpack(_bytes, _size).value()};
}

}  // namespace engine
