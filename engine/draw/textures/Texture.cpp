#include "engine/draw/textures/Texture.h"

#include <algorithm>
#include <mutex>

#include <SDL_image.h>

#include "engine/core/Errors.h"
#include "engine/draw/textures/ModelPicture.h"
#include "engine/scene/Template.h"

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

Texture::Texture(std::string name, int width, int height, std::vector<Pixel> pixels)
    : _name(std::move(name)), _width(width), _height(height), _pixels(std::move(pixels)) {
    if (width < 1 || height < 1 || _pixels.size() != static_cast<size_t>(width) * height)
        throw ContentError("{}: {} pixels make no picture of {} by {}", _name, _pixels.size(), width, height);
}

Asset<Texture> Texture::Decode(const ContentFile& file) {
    if (file.Path.ends_with(".xml"))
        return std::make_shared<Texture>(DrawModelPicture(Template::Decode(file)->Root()));

    StartDecoders();
    const std::string bytes = file.Read();
    const Surface read(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1),
                       SDL_FreeSurface);
    const Surface rgba(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                       SDL_FreeSurface);
    if (!rgba)
        throw ContentError("{}: is no picture ({})", file.Path, SDL_GetError());

    std::vector<Pixel> pixels(static_cast<size_t>(rgba->w) * rgba->h);
    // SDL takes only this order of colours here; as it treats all three alike, ours comes out right.
    SDL_PremultiplyAlpha(rgba->w, rgba->h, SDL_PIXELFORMAT_BGRA32, rgba->pixels, rgba->pitch, SDL_PIXELFORMAT_BGRA32,
                         pixels.data(), rgba->w * 4);
    return std::make_shared<Texture>(file.Path, rgba->w, rgba->h, std::move(pixels));
}

Asset<Texture> Texture::Paint(std::string name, int width, int height, const std::function<Color(Vec2)>& colorAt) {
    std::vector<Pixel> pixels;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x)
            pixels.push_back(ToPixel(colorAt(Vec2(x, y) + 0.5f)));
    }
    return std::make_shared<Texture>(std::move(name), width, height, std::move(pixels));
}

Color Texture::At(int x, int y) const {
    const Vec4 pixel(_pixels[std::clamp(y, 0, _height - 1) * _width + std::clamp(x, 0, _width - 1)]);
    return Color::FromVec4({Vec3(pixel) / std::max(pixel.a, 1.0f), pixel.a / 255});
}

Texture Texture::Halved() const {
    const int width = (_width + 1) / 2, height = (_height + 1) / 2;
    std::vector<Pixel> pixels(static_cast<size_t>(width) * height);
    const auto* from = reinterpret_cast<const uint8_t*>(_pixels.data());
    auto* to = reinterpret_cast<uint8_t*>(pixels.data());
    for (int y = 0; y < height; ++y) {
        const uint8_t* upper = from + 4 * _width * (2 * y);
        const uint8_t* lower = 2 * y + 1 < _height ? upper + 4 * _width : upper;
        for (int x = 0; x < width; ++x) {
            const int next = 2 * x + 1 < _width ? 4 : 0;
            for (int byte = 8 * x; byte < 8 * x + 4; ++byte)
                *to++ = (upper[byte] + upper[byte + next] + lower[byte] + lower[byte + next] + 2) / 4;
        }
    }
    return {_name, width, height, std::move(pixels)};
}

Texture Texture::Padded(int gutter, glm::ivec2 size) const {
    std::vector<Pixel> pixels;
    pixels.reserve(static_cast<size_t>(size.x) * size.y);
    for (int y = 0; y < size.y; ++y) {
        const Pixel* row = &_pixels[std::clamp(y - gutter, 0, _height - 1) * _width];
        pixels.insert(pixels.end(), gutter, row[0]);
        pixels.insert(pixels.end(), row, row + _width);
        pixels.insert(pixels.end(), size.x - gutter - _width, row[_width - 1]);
    }
    return {_name, size.x, size.y, std::move(pixels)};
}

void Texture::SavePng(const std::filesystem::path& file) const {
    StartDecoders();
    std::vector<Pixel> straight = _pixels;
    for (Pixel& pixel : straight) {
        if (pixel.a > 0 && pixel.a < 255)
            pixel = Pixel(glm::min(glm::ivec3(pixel) * 255 / int{pixel.a}, 255), pixel.a);
    }
    const Surface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(straight.data(), _width, _height, 32, _width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
        throw std::runtime_error(fmt::format("Cannot save the picture {}: {}", file.string(), SDL_GetError()));
}

}  // namespace engine
