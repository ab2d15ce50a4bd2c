#pragma once

#include <functional>
#include <string_view>

#include "engine/assets/Assets.h"
#include "game/Game.h"
#include "game/configuration/AssetPaths.h"

namespace engine {
class Template;
class Texture;
}  // namespace engine

// These load the assets of documents in the background. Of a target's requests only the newest is answered, and none
// after the target has gone. A missing picture comes as a placeholder; where a document names nothing, null comes at
// once. An `Image` needs none of this: give it the path.

namespace game {

template <class T>
using OnLoaded = std::function<void(Asset<T>)>;

template <class T>
void LoadFor(const Object* target, std::string_view path, OnLoaded<T> result) {
    if (!path.empty())
        return LoadAsync<T>(target, path, std::move(result), {.Target = target});
    Assets::CancelLoad(target);
    if (result)
        result(nullptr);
}

void GetProfilePortraitIconAsync(const cfg::Portrait& portrait, const Object* target, OnLoaded<Texture> result);
void GetInappAnimatedObject(const cfg::Billing& product, const Object* target, OnLoaded<Template> result);

}  // namespace game
