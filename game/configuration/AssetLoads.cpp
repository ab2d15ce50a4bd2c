/*
 * Turns a document into a path and hands it to `LoadFor`, which starts the load or, for an empty
 * path, answers null at once.
 */
#include "game/configuration/AssetLoads.h"

#include "engine/draw/textures/Texture.h"
#include "engine/scene/Template.h"
#include "game/configuration/documents/Quests.h"

namespace game {

void GetProfilePortraitIconAsync(const cfg::Portrait& portrait, const Object* target, OnLoaded<Texture> result) {
    // `Image` is passed on unchanged, so it must already be a whole path.
    LoadFor(target, portrait.Image, std::move(result));
}

void GetInappAnimatedObject(const cfg::Billing& product, const Object* target, OnLoaded<Template> result) {
    LoadFor(target, GetInappAnimatedObjectPath(product), std::move(result));
}

}  // namespace game
