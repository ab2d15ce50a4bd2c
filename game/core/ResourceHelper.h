#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Texture;
}

namespace game {

/// Lists, in a scene, the paths of pictures that are to be at hand by their names.
class ResourceSpritesRef : public Component {
public:
    const std::vector<std::string>& Sprites() const { return _sprites; }
    void SetSprites(std::vector<std::string> paths);
    /// By their file names in lower case.
    const std::map<std::string, Asset<Texture>>& Pictures() const { return _pictures; }

    /// That of the present scene, if it has one.
    static inline Ref<ResourceSpritesRef> Current;

private:
    void Created() override;

    std::vector<std::string> _sprites;
    std::map<std::string, Asset<Texture>> _pictures;

    BOOST_DESCRIBE_CLASS(ResourceSpritesRef, (Component), (), (), (_sprites))
};

namespace ResourceHelper {

/// The asset that the caller keeps, which is loaded into its field while that is empty.
template <class T>
const Asset<T>& Load(std::string_view path, Asset<T>& cachedValue) {
    if (!cachedValue)
        cachedValue = engine::Load<T>(path);
    return cachedValue;
}

/// The pictures of the scene's `ResourceSpritesRef`, by their file names in lower case.
const std::map<std::string, Asset<Texture>>& GetResourceSprites();

}  // namespace ResourceHelper
}  // namespace game
