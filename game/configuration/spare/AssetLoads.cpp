/*
 * Starts the loading of pictures, templates and sounds that belong to configuration documents.
 * Each function finds a path, from a document's field or a path helper, and passes it on with the
 * callback. Pictures and templates go through `LoadFor`, tied to the target object, and sounds
 * through `LoadAsync`. The one exception is a picture that is already at hand, which is delivered
 * without a load.
 */
#include "game/configuration/spare/AssetLoads.h"

#include "engine/core/Strings.h"
#include "engine/draw/textures/Texture.h"
#include "engine/scene/Template.h"
#include "engine/sound/SoundClip.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Sounds.h"
#include "game/core/spare/ResourceHelper.h"

namespace game {

// The template for documents in the header ends up here once it has the path.
void GetIconAsync(std::string_view path, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, path, std::move(result));
}

void GetIconAsync(const cfg::Item& item, const Object* target, OnLoaded<Texture> result, bool fromAtlas) {
    if (fromAtlas) {
        const auto& atHand = ResourceHelper::GetResourceSprites();
        // The id is lowered for the search, so the pictures at hand are found only under
        // lower-case keys.
        if (const auto found = atHand.find(ToLower(item.Id)); found != atHand.end()) {
            // An earlier load for this target could still finish later and put its picture over
            // this one.
            Assets::CancelLoad(target);
            // The callback runs before this function returns, so the caller must be ready for it
            // by the time of the call.
            return result(found->second);
        }
    }
    // With three arguments this picks the header's template, not this function again, and so takes
    // the path from `GetIconPath`.
    GetIconAsync(item, target, std::move(result));
}

void GetBuyIconAsync(const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetBuyIconPath(), std::move(result));
}

void GetAssignIconAsync(const cfg::SceneObject& object, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetAssignIconPath(object), std::move(result));
}

void GetAssignBgAsync(const cfg::SceneObject& object, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetAssignBgPath(object), std::move(result));
}

void GetShopIconAsync(const cfg::ShopItem& item, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetShopIconPath(item), std::move(result));
}

// The page stores its icon's path itself, so no path helper is involved.
void GetShopPageIconAsync(const cfg::ShopCatergory& page, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, page.Icon, std::move(result));
}

void GetListIconAsync(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetListIconPath(worker), std::move(result));
}

void GetWorkerPortrait(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetPortraitPath(worker), std::move(result));
}

void GetPortraitIconAsync(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetPortraitIconPath(worker), std::move(result));
}

void GetPremiumWorkerPortrait(const cfg::PremiumWorker& worker, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetPremiumWorkerPortraitPath(worker), std::move(result));
}

void GetLevelUpImageAsync(const cfg::Hero& hero, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, hero.LevelUpImage, std::move(result));
}

// `locked` only selects the path. When a hero's lock changes, the portrait has to be requested
// again.
void GetHeroCardPortrait(const cfg::Hero& hero, bool locked, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetHeroCardPortraitPath(hero, locked), std::move(result));
}

void GetHeroListIcon(const cfg::Hero& hero, const Object* target, OnLoaded<Texture> result) {
    LoadFor(target, GetHeroListIconPath(hero), std::move(result));
}

// The callback receives the loaded `Template`; making an object from it is left to the caller.
void GetPrefabAsync(const cfg::BuildingSkin& skin, const Object* target, OnLoaded<Template> result) {
    LoadFor(target, PrefabPath(skin), std::move(result));
}

void GetPrefabAsync(const cfg::TriggerOffer& offer, const Object* target, OnLoaded<Template> result) {
    LoadFor(target, PrefabPath(offer), std::move(result));
}

// `LoadAsync` and not `LoadFor`, because a second sound for the same owner must not displace the
// first.
void GetAudioClipAsync(const cfg::Music& music, const Object* owner, OnLoaded<SoundClip> result) {
    LoadAsync(owner, music.Path, std::move(result));
}

void GetAudioClipAsync(const cfg::Sfx& effect, const Object* owner, OnLoaded<SoundClip> result) {
    LoadAsync(owner, effect.Path, std::move(result));
}

}  // namespace game
