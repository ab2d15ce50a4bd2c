/*
 * Loads a list of pictures and gives them out by name through the component that was created last,
 * or an empty map if there is none.
 */
#include "game/core/spare/ResourceHelper.h"

#include "engine/draw/textures/Texture.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(ResourceSpritesRef)

void ResourceSpritesRef::Created() {
    Current = this;
    SetSprites(_sprites);
}

void ResourceSpritesRef::SetSprites(std::vector<std::string> paths) {
    _sprites = std::move(paths);
    _pictures.clear();
    // "ui/Coin.png" gets the key "coin". Of two paths with the same key, the later one wins.
    for (const std::string& path : _sprites)
        _pictures[ToLower(std::filesystem::path(path).stem().string())] = Load<Texture>(path);
}

const std::map<std::string, Asset<Texture>>& ResourceHelper::GetResourceSprites() {
    static const std::map<std::string, Asset<Texture>> none;
    return ResourceSpritesRef::Current ? ResourceSpritesRef::Current->Pictures() : none;
}

}  // namespace game
