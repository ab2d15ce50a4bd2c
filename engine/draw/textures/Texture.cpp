#include "engine/draw/textures/Texture.h"

#include "engine/draw/textures/ModelPicture.h"
#include "engine/scene/Template.h"

namespace engine {

Asset<Texture> Texture::Decode(const ContentFile& file) {
    PackedBitmap pixels = file.Path.ends_with(".xml") ? PictureOfModel(Template::Decode(file)->Root())
                                                      : PackedBitmap(Bitmap::Decode(file.Read()));
    return std::make_shared<Texture>(file.Path, std::move(pixels));
}

Asset<Texture> Texture::Paint(std::string name, int width, int height, const std::function<Color(Vec2)>& colorAt) {
    return std::make_shared<Texture>(std::move(name), PackedBitmap(Bitmap::Paint({width, height}, colorAt)));
}

}  // namespace engine
