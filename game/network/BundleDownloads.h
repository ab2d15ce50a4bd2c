#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include <boost/describe.hpp>

#include "game/core/AssetBundleLoader.h"

namespace game {

/// One bundle of the content server's list.
struct AssetBundleData {
    std::string file;  ///< its address
    std::string name;
    std::string sha;
    int size = 0;
};
BOOST_DESCRIBE_STRUCT(AssetBundleData, (), (file, name, sha, size))

/// Hears how the steps of `AssetBundleLoader` have ended.
class IAssetBundleLoaderListener {
public:
    virtual void AssetBundleCheckCompleted() = 0;
    virtual void AssetBundleDownloadCompleted() = 0;
    virtual void AssetBundleVersionMismatch() = 0;

protected:
    ~IAssetBundleLoaderListener() = default;
};

/// Brings the device's bundles up to date. A start goes `CheckBundles`, `DownloadBundles`, `CleanUpDownloadedBundles`,
/// `LoadBundles(ActiveBundles())`. A step that fails sets `IsDataCorrupted` instead of telling the listener.
namespace AssetBundleLoader {

/// Sets who hears of the steps. Checks and downloads end with the owner.
void SetBundleListener(const Object* owner, IAssetBundleLoaderListener* listener);

/// Finds out what this version needs and lacks: by the server's list, or else by the last good one.
void CheckBundles(std::string targetVersion);
/// Downloads what is lacking, one after the other. A bundle replaces the device's file only when it has come whole and
/// sound.
void DownloadBundles();
/// Deletes the files of all bundles that the check has not named.
void CleanUpDownloadedBundles();
/// The bundles to load: the player's variant, if there is one, then the version's.
std::vector<AssetBundle> ActiveBundles();
/// There is no readable list, or a download has failed. Each check begins afresh.
bool IsDataCorrupted();

bool IsBundleNeedToUpdate(const AssetBundleData& bundle);
std::string GetBundlePrefsName(std::string_view name);
std::filesystem::path GetBundleFilePath(std::string_view name);

int VariantsCount();
/// The name of the player's variant; "False" if there is none.
std::string CurrentVariantName();

/// How much of the bundle on its way has come, from 0 to 1.
float CurrentBundleDownloadProgress();

// Only tests call these at present.

/// How many bundles have come, with the one that is on its way.
int CurrentBundlesDownloaded();
int64_t CurrentBytesDownloaded();

// Nothing calls these at present.

int CurrentVariantIndex();
int TotalBundlesToDownload();
int64_t TotalBytesToDownload();

}  // namespace AssetBundleLoader
}  // namespace game
