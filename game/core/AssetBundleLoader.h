#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/time/Routine.h"
#include "game/Game.h"

namespace engine {
class Texture;
}

namespace game {

/// Downloaded content: a zip archive whose files hide those of the same path in `content/`.
struct AssetBundle {
    std::string Name;
    std::filesystem::path File;
    /// True: the bundle holds a configuration that this player is to try instead of the usual one.
    bool IsVariant = false;
};

/// Opens bundles, and gives assets by path: from the open bundles, else from the game's own content.
namespace AssetBundleLoader {

/// Opens one bundle a frame; a later one hides an earlier one. A bundle that cannot be opened is logged and left out.
/// Assets and texts that were looked up before are looked up anew afterwards.
Routine LoadBundles(std::vector<AssetBundle> bundles);
/// Closes all bundles at the end of a run of the game: the next run may be told to use other ones, or none.
void CloseBundles();
/// How much of `LoadBundles` is done, from 0 to 1.
float CurrentBundleLoadProgress();
/// The configuration in the variant bundle: its first text. Null without such a bundle.
Asset<TextAsset> GameDataVariant();

using engine::Load;
using engine::LoadAsync;

void ClearGlobalCache();
/// Forgets an asset. Its memory is freed once nobody holds it any more.
void Unload(const Asset<void>& asset);

// Only tests call this at present.

/// The open bundle of exactly this name. None if there is none.
std::optional<AssetBundle> GetAssetBundle(std::string_view name);

// Nothing calls these at present.

/// Loads a picture in the background. Of all requests with the same target, only the newest is answered.
void LoadAsyncSprite(const Object* owner, std::string_view path, const Object* target,
                     std::function<void(Asset<Texture>)> onResult);
void ClearSpriteCache();

}  // namespace AssetBundleLoader
}  // namespace game
