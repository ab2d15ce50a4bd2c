#include "engine/draw/textures/Bitmap.h"

#include <algorithm>
#include <memory>
#include <mutex>

#include <SDL_image.h>

#include "engine/core/Errors.h"

namespace engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

void StartDecoders() {
    // The library would start each on first use, which is not safe from several threads.
    static std::once_flag started;
    std::call_once(started, [] { IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG | IMG_INIT_WEBP); });

    // SDL keeps the last error of each thread, and frees it by itself only for threads that it has started.
    thread_local const struct ErrorKeeper {
        ~ErrorKeeper() { SDL_TLSCleanup(); }
    } errorKeeper;
}

}  // namespace

Pixel ToPixel(Color color) {
    const Vec4 straight = glm::clamp(color.ToVec4(), 0.0f, 1.0f);
    return Pixel(Vec4(Vec3(straight) * straight.a, straight.a) * 255.0f + 0.5f);
}

Bitmap::Bitmap(glm::ivec2 size, std::vector<Pixel> pixels) : _size(size), _pixels(std::move(pixels)) {
    if (size.x < 1 || size.y < 1 || _pixels.size() != static_cast<size_t>(size.x) * size.y)
        throw ContentError("{} pixels make no picture of {} by {}", _pixels.size(), size.x, size.y);
}

Bitmap Bitmap::Decode(std::string_view bytes) {
    StartDecoders();
    const Surface read(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1),
                       SDL_FreeSurface);
    const Surface rgba(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                       SDL_FreeSurface);
    if (!rgba)
        throw ContentError("this is no picture ({})", SDL_GetError());

    std::vector<Pixel> pixels(static_cast<size_t>(rgba->w) * rgba->h);
    // SDL takes only this order of colours here; as it treats all three alike, ours comes out right.
    SDL_PremultiplyAlpha(rgba->w, rgba->h, SDL_PIXELFORMAT_BGRA32, rgba->pixels, rgba->pitch, SDL_PIXELFORMAT_BGRA32,
                         pixels.data(), rgba->w * 4);
    return {{rgba->w, rgba->h}, std::move(pixels)};
}

Bitmap Bitmap::Paint(glm::ivec2 size, const std::function<Color(Vec2)>& colorAt) {
    std::vector<Pixel> pixels;
    pixels.reserve(static_cast<size_t>(size.x) * size.y);
    for (int y = 0; y < size.y; ++y) {
        for (int x = 0; x < size.x; ++x)
            pixels.push_back(ToPixel(colorAt(Vec2(x, y) + 0.5f)));
    }
    return {size, std::move(pixels)};
}

Color Bitmap::At(int x, int y) const {
    const Vec4 pixel(_pixels[std::clamp(y, 0, _size.y - 1) * _size.x + std::clamp(x, 0, _size.x - 1)]);
    return Color::FromVec4({Vec3(pixel) / std::max(pixel.a, 1.0f), pixel.a / 255});
}

Bitmap Bitmap::Halved() const {
    const int width = (_size.x + 1) / 2, height = (_size.y + 1) / 2;
    std::vector<Pixel> pixels(static_cast<size_t>(width) * height);
    const auto* from = reinterpret_cast<const uint8_t*>(_pixels.data());
    auto* to = reinterpret_cast<uint8_t*>(pixels.data());
    for (int y = 0; y < height; ++y) {
        const uint8_t* upper = from + 4 * _size.x * (2 * y);
        const uint8_t* lower = 2 * y + 1 < _size.y ? upper + 4 * _size.x : upper;
        for (int x = 0; x < width; ++x) {
            const int next = 2 * x + 1 < _size.x ? 4 : 0;
            for (int byte = 8 * x; byte < 8 * x + 4; ++byte)
                *to++ = (upper[byte] + upper[byte + next] + lower[byte] + lower[byte + next] + 2) / 4;
        }
    }
    return {{width, height}, std::move(pixels)};
}

Bitmap Bitmap::Padded(int gutter, glm::ivec2 size) const {
    std::vector<Pixel> pixels;
    pixels.reserve(static_cast<size_t>(size.x) * size.y);
    for (int y = 0; y < size.y; ++y) {
        const Pixel* row = &_pixels[std::clamp(y - gutter, 0, _size.y - 1) * _size.x];
        pixels.insert(pixels.end(), gutter, row[0]);
        pixels.insert(pixels.end(), row, row + _size.x);
        pixels.insert(pixels.end(), size.x - gutter - _size.x, row[_size.x - 1]);
    }
    return {size, std::move(pixels)};
}

void Bitmap::SavePng(const std::filesystem::path& file) const {
    StartDecoders();
    std::vector<Pixel> straight = _pixels;
    for (Pixel& pixel : straight) {
        if (pixel.a > 0 && pixel.a < 255)
            pixel = Pixel(glm::min(glm::ivec3(pixel) * 255 / int{pixel.a}, 255), pixel.a);
    }
    const Surface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(straight.data(), _size.x, _size.y, 32, _size.x * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
        throw std::runtime_error(fmt::format("Cannot save the picture {}: {}", file.string(), SDL_GetError()));
}

}  // namespace engine
