// Not in use: no scene keeps pictures at hand, as an `Image` loads its own.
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

/// Stands in a scene and lists pictures that are to be at hand there by their names.
class ResourceSpritesRef : public Component {
public:
    const std::vector<std::string>& Sprites() const { return _sprites; }
    void SetSprites(std::vector<std::string> paths);
    /// The loaded pictures, by their file names in lower case.
    const std::map<std::string, Asset<Texture>>& Pictures() const { return _pictures; }

    /// The list of the present scene. Null if it has none.
    static inline Ref<ResourceSpritesRef> Current;

private:
    void Created() override;

    std::vector<std::string> _sprites;
    std::map<std::string, Asset<Texture>> _pictures;

    BOOST_DESCRIBE_CLASS(ResourceSpritesRef, (Component), (), (), (_sprites))
};

namespace ResourceHelper {

/// Loads an asset into the caller's field, unless that holds one already.
template <class T>
const Asset<T>& Load(std::string_view path, Asset<T>& cachedValue) {
    if (!cachedValue)
        cachedValue = engine::Load<T>(path);
    return cachedValue;
}

/// The pictures that the present scene has at hand, by their file names in lower case.
const std::map<std::string, Asset<Texture>>& GetResourceSprites();

}  // namespace ResourceHelper
}  // namespace game
