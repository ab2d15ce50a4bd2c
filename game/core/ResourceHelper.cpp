#include "game/core/ResourceHelper.h"

#include "engine/draw/Texture.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"

namespace game {

COMPONENT(ResourceSpritesRef)

const std::map<std::string, Asset<Texture>>& ResourceHelper::GetResourceSprites() {
    static const auto resourceSprites = [] {
        std::map<std::string, Asset<Texture>> sprites;
        if (const auto* list = FindAnywhere<ResourceSpritesRef>()) {
            for (const std::string& path : list->Sprites())
                sprites[ToLower(std::filesystem::path(path).stem().string())] = engine::Load<Texture>(path);
        }
        return sprites;
    }();
    return resourceSprites;
}

}  // namespace game
