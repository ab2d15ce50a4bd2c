/*
 * Opens downloaded archives and lays their files over the game's own content. `LoadBundles` skips
 * what is open already, waits a frame before it opens another bundle, and drops cached assets and
 * terms if anything was added. The list of open bundles, the variant and the progress are shared
 * state, which `CloseBundles` resets.
 */
#include "game/core/AssetBundleLoader.h"

#include <algorithm>

#include "engine/assets/Archive.h"
#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "engine/draw/textures/Texture.h"
#include "game/core/texts/LocalizationEngine.h"

namespace game::AssetBundleLoader {
namespace {

// Keeps the decoded text, so a later `LoadBundles` can choose the variant again without reading
// the archive.
struct OpenBundle : AssetBundle {
    Asset<TextAsset> Configuration;  // of a variant
};

float progress = 0;
std::vector<OpenBundle> openBundles;
Asset<TextAsset> variant;

bool IsText(const ContentFile& file) {
    const std::string path = ToLower(file.Path);
    return std::ranges::any_of(TextAsset::Extensions, [&](std::string_view end) { return path.ends_with(end); });
}

void Open(const AssetBundle& bundle) {
    std::vector<ContentFile> files = Files::OpenArchive(bundle.File);
    OpenBundle opened{bundle};
    // This comes before mounting: a throw here leaves nothing mounted or listed, and `text` points
    // into `files`, which is moved away below.
    if (bundle.IsVariant) {
        const auto text = std::ranges::find_if(files, IsText);
        if (text == files.end())
            throw ContentError("{} holds no configuration", bundle.File.string());
        opened.Configuration = TextAsset::Decode(*text);
    }
    Files::MountTemporary(std::move(files));
    openBundles.push_back(std::move(opened));
}

// The pointer leads into `openBundles` and holds only until the next bundle is added.
const OpenBundle* FindOpen(const AssetBundle& bundle) {
    const auto found = std::ranges::find(openBundles, bundle.File, &AssetBundle::File);
    return found == openBundles.end() ? nullptr : &*found;
}

}  // namespace

Routine LoadBundles(std::vector<AssetBundle> bundles) {
    variant = nullptr;
    const size_t openBefore = openBundles.size();
    for (size_t index = 0; index < bundles.size(); ++index) {
        // Counts the bundles already dealt with: at the third of four it is 2 / 4 = 0.5.
        progress = static_cast<float>(index) / static_cast<float>(bundles.size());
        const AssetBundle& bundle = bundles[index];
        if (!FindOpen(bundle)) {
            co_await NextFrame();
            Guarded("Opening a bundle", [&] { Open(bundle); });
        }
        // Looked up again because opening may have failed. Of several variants, the last one that
        // is open wins.
        if (const OpenBundle* open = FindOpen(bundle); open && bundle.IsVariant)
            variant = open->Configuration;
    }
    progress = 1;
    if (openBundles.size() > openBefore) {
        ClearGlobalCache();
        LocalizationEngine::ResetTermMap();
    }
}

void CloseBundles() {
    progress = 0;
    variant = nullptr;
    // Empties the list and tells whether it held anything. If not, the caches are kept.
    if (std::exchange(openBundles, {}).empty())
        return;
    Files::UnmountTemporary();
    ClearGlobalCache();
    LocalizationEngine::ResetTermMap();
}

float CurrentBundleLoadProgress() {
    return progress;
}

Asset<TextAsset> GameDataVariant() {
    return variant;
}

std::optional<AssetBundle> GetAssetBundle(std::string_view name) {
    const auto found = std::ranges::find(openBundles, name, &AssetBundle::Name);
    return found == openBundles.end() ? std::nullopt : std::optional<AssetBundle>(*found);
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
