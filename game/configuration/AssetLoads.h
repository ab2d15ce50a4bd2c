#pragma once

#include "engine/assets/Assets.h"
#include "game/Game.h"
#include "game/configuration/AssetPaths.h"

namespace engine {
class Template;
class Texture;
struct SoundClip;
}  // namespace engine

/// Loads the assets of documents in the background. Of a target's requests only the newest is answered, and none after
/// the target has gone. A missing picture comes as a placeholder; where a document names nothing, none comes at once.
/// An `Image` needs none of this: give it the path.
namespace game {

template <class T>
using OnLoaded = std::function<void(Asset<T>)>;

void GetIconAsync(std::string_view path, const Object* target, OnLoaded<Texture> result);

/// For every document that has a `GetIconPath`.
template <std::derived_from<cfg::Data> Document>
void GetIconAsync(const Document& document, const Object* target, OnLoaded<Texture> result) {
    GetIconAsync(GetIconPath(document), target, std::move(result));
}

/// With `fromAtlas`, a picture that the scene keeps at hand under the item's id comes at once instead.
void GetIconAsync(const cfg::Item& item, const Object* target, OnLoaded<Texture> result, bool fromAtlas);

void GetBuyIconAsync(const Object* target, OnLoaded<Texture> result);
void GetAssignIconAsync(const cfg::SceneObject& object, const Object* target, OnLoaded<Texture> result);
void GetAssignBgAsync(const cfg::SceneObject& object, const Object* target, OnLoaded<Texture> result);
void GetShopIconAsync(const cfg::ShopItem& item, const Object* target, OnLoaded<Texture> result);
void GetShopPageIconAsync(const cfg::ShopCatergory& page, const Object* target, OnLoaded<Texture> result);
void GetProfilePortraitIconAsync(const cfg::Portrait& portrait, const Object* target, OnLoaded<Texture> result);
void GetListIconAsync(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result);
void GetWorkerPortrait(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result);
void GetPortraitIconAsync(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result);
void GetPremiumWorkerPortrait(const cfg::PremiumWorker& worker, const Object* target, OnLoaded<Texture> result);
void GetLevelUpImageAsync(const cfg::Hero& hero, const Object* target, OnLoaded<Texture> result);
void GetHeroCardPortrait(const cfg::Hero& hero, bool locked, const Object* target, OnLoaded<Texture> result);
void GetHeroListIcon(const cfg::Hero& hero, const Object* target, OnLoaded<Texture> result);

void GetPrefabAsync(const cfg::BuildingSkin& skin, const Object* target, OnLoaded<Template> result);
void GetPrefabAsync(const cfg::TriggerOffer& offer, const Object* target, OnLoaded<Template> result);
void GetInappAnimatedObject(const cfg::Billing& product, const Object* target, OnLoaded<Template> result);

/// One owner may wait for several.
void GetAudioClipAsync(const cfg::Music& music, const Object* owner, OnLoaded<SoundClip> result);
void GetAudioClipAsync(const cfg::Sfx& effect, const Object* owner, OnLoaded<SoundClip> result);

}  // namespace game
