// Not in use: an `Image` takes a path, and loads by itself. The two in use are in game/configuration/AssetLoads.h.
#pragma once

#include "game/configuration/AssetLoads.h"

namespace engine {
struct SoundClip;
}

namespace game {

void GetIconAsync(std::string_view path, const Object* target, OnLoaded<Texture> result);

/// Works for every document that has a `GetIconPath`.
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
void GetListIconAsync(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result);
void GetWorkerPortrait(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result);
void GetPortraitIconAsync(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result);
void GetPremiumWorkerPortrait(const cfg::PremiumWorker& worker, const Object* target, OnLoaded<Texture> result);
void GetLevelUpImageAsync(const cfg::Hero& hero, const Object* target, OnLoaded<Texture> result);
void GetHeroCardPortrait(const cfg::Hero& hero, bool locked, const Object* target, OnLoaded<Texture> result);
void GetHeroListIcon(const cfg::Hero& hero, const Object* target, OnLoaded<Texture> result);

void GetPrefabAsync(const cfg::BuildingSkin& skin, const Object* target, OnLoaded<Template> result);
void GetPrefabAsync(const cfg::TriggerOffer& offer, const Object* target, OnLoaded<Template> result);

// These two answer every request, as one owner may wait for several sounds.
void GetAudioClipAsync(const cfg::Music& music, const Object* owner, OnLoaded<SoundClip> result);
void GetAudioClipAsync(const cfg::Sfx& effect, const Object* owner, OnLoaded<SoundClip> result);

}  // namespace game
