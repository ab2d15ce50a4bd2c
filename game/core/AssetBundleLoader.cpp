#include "game/core/AssetBundleLoader.h"

#include <algorithm>

#include "engine/assets/Archive.h"
#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "engine/draw/Texture.h"
#include "game/core/LocalizationEngine.h"

namespace game::AssetBundleLoader {
namespace {

float progress = 0;
Asset<TextAsset> variant;

bool IsText(const ContentFile& file) {
    const std::string path = ToLower(file.Path);
    return std::ranges::any_of(TextAsset::Extensions, [&](std::string_view end) { return path.ends_with(end); });
}

void Open(const AssetBundle& bundle) {
    std::vector<ContentFile> files = Files::OpenArchive(bundle.File);
    if (bundle.IsVariant) {
        const auto text = std::ranges::find_if(files, IsText);
        if (text == files.end())
            throw ContentError("{} holds no configuration", bundle.File.string());
        variant = TextAsset::Decode(*text);
    }
    Files::Mount(std::move(files));
}

}  // namespace

Routine LoadBundles(std::vector<AssetBundle> bundles) {
    variant = nullptr;
    for (size_t index = 0; index < bundles.size(); ++index) {
        progress = static_cast<float>(index) / static_cast<float>(bundles.size());
        co_await NextFrame();
        Guarded("Opening a bundle", [&] { Open(bundles[index]); });
    }
    progress = 1;
    if (!bundles.empty()) {
        ClearGlobalCache();
        LocalizationEngine::ResetTermMap();
    }
}

float CurrentBundleLoadProgress() {
    return progress;
}

Asset<TextAsset> GameDataVariant() {
    return variant;
}

void LoadAsyncSprite(const Object* owner, std::string_view path, const Object* target,
                     std::function<void(Asset<Texture>)> onResult) {
    LoadAsync<Texture>(owner, path, std::move(onResult), {.Target = target});
}

void ClearGlobalCache() {
    Assets::ClearCache();
}

void ClearSpriteCache() {
    Assets::ClearCache(AssetType::Of<Texture>());
}

void Unload(const Asset<void>& asset) {
    Assets::Forget(asset);
}

}  // namespace game::AssetBundleLoader
