#include "game/configuration/AssetLoads.h"

#include "engine/core/Strings.h"
#include "engine/draw/textures/Texture.h"
#include "engine/scene/Template.h"
#include "engine/sound/SoundClip.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Sounds.h"
#include "game/core/AssetBundleLoader.h"
#include "game/core/ResourceHelper.h"

namespace game {
namespace {

template <class T>
void AnswerAtOnce(Asset<T> asset, const Object* target, const OnLoaded<T>& result) {
    Assets::CancelLoad(target);
    if (result)
        result(std::move(asset));
}

template <class T>
void LoadFor(std::string_view path, const Object* target, OnLoaded<T> result) {
    if (path.empty())
        AnswerAtOnce<T>(nullptr, target, result);
    else if constexpr (std::same_as<T, Texture>)
        AssetBundleLoader::LoadAsyncSprite(target, path, target, std::move(result));
    else
        LoadAsync<T>(target, path, std::move(result), {.Target = target});
}

}  // namespace

void GetIconAsync(std::string_view path, const Object* target, OnLoaded<Texture> result) {
    LoadFor(path, target, std::move(result));
}

void GetIconAsync(const cfg::Item& item, const Object* target, OnLoaded<Texture> result, bool fromAtlas) {
    if (fromAtlas) {
        const auto& atHand = ResourceHelper::GetResourceSprites();
        if (const auto found = atHand.find(ToLower(item.Id)); found != atHand.end())
            return AnswerAtOnce(found->second, target, result);
    }
    GetIconAsync(item, target, std::move(result));
}

void GetBuyIconAsync(const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetBuyIconPath(), target, std::move(result));
}

void GetAssignIconAsync(const cfg::SceneObject& object, const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetAssignIconPath(object), target, std::move(result));
}

void GetAssignBgAsync(const cfg::SceneObject& object, const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetAssignBgPath(object), target, std::move(result));
}

void GetShopIconAsync(const cfg::ShopItem& item, const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetShopIconPath(item), target, std::move(result));
}

void GetShopPageIconAsync(const cfg::ShopCatergory& page, const Object* target, OnLoaded<Texture> result) {
    LoadFor(page.Icon, target, std::move(result));
}

void GetProfilePortraitIconAsync(const cfg::Portrait& portrait, const Object* target, OnLoaded<Texture> result) {
    LoadFor(portrait.Image, target, std::move(result));
}

void GetListIconAsync(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetListIconPath(worker), target, std::move(result));
}

void GetWorkerPortrait(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetPortraitPath(worker), target, std::move(result));
}

void GetPortraitIconAsync(const cfg::Worker& worker, const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetPortraitIconPath(worker), target, std::move(result));
}

void GetPremiumWorkerPortrait(const cfg::PremiumWorker& worker, const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetPremiumWorkerPortraitPath(worker), target, std::move(result));
}

void GetLevelUpImageAsync(const cfg::Hero& hero, const Object* target, OnLoaded<Texture> result) {
    LoadFor(hero.LevelUpImage, target, std::move(result));
}

void GetHeroCardPortrait(const cfg::Hero& hero, bool locked, const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetHeroCardPortraitPath(hero, locked), target, std::move(result));
}

void GetHeroListIcon(const cfg::Hero& hero, const Object* target, OnLoaded<Texture> result) {
    LoadFor(GetHeroListIconPath(hero), target, std::move(result));
}

void GetPrefabAsync(const cfg::BuildingSkin& skin, const Object* target, OnLoaded<Template> result) {
    LoadFor(PrefabPath(skin), target, std::move(result));
}

void GetPrefabAsync(const cfg::TriggerOffer& offer, const Object* target, OnLoaded<Template> result) {
    LoadFor(PrefabPath(offer), target, std::move(result));
}

void GetInappAnimatedObject(const cfg::Billing& product, const Object* target, OnLoaded<Template> result) {
    LoadFor(GetInappAnimatedObjectPath(product), target, std::move(result));
}

void GetAudioClipAsync(const cfg::Music& music, const Object* owner, OnLoaded<SoundClip> result) {
    LoadAsync(owner, music.Path, std::move(result));
}

void GetAudioClipAsync(const cfg::Sfx& effect, const Object* owner, OnLoaded<SoundClip> result) {
    LoadAsync(owner, effect.Path, std::move(result));
}

}  // namespace game
