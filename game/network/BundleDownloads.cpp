/*
 * Keeps the bundles in the data folder in step with a list from the server. A check reads that
 * list, or else the stored copy, and turns the entry for the wanted version into a plan: the
 * active bundles and a queue of those to fetch. The queue is then worked off one by one, each
 * download going to a temporary file that is verified in the background, renamed into place and
 * noted in the preferences. All steps share this one plan, so a check has to end before downloads
 * or the clean-up begin. The listener must be set before either, as it is called without a test
 * for null.
 */
#include "game/network/BundleDownloads.h"

#include <algorithm>
#include <deque>

#include <spdlog/spdlog.h>

#include "engine/assets/Archive.h"
#include "engine/core/Background.h"
#include "engine/core/Digest.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "engine/device/Preferences.h"
#include "game/network/NetworkEngine.h"
#include "game/network/UserIdHelper.h"
#include "game/network/Wire.h"

namespace game::AssetBundleLoader {
namespace {

constexpr std::string_view BundleFilePrefix = "ab_";

struct AssetBundleVersionPack {
    std::vector<AssetBundleData> List;
    std::vector<AssetBundleData> Variants;
};

/// What the latest check has found, and how far its downloads are.
struct BundleUpdate {
    // The chosen variant, if any, comes first, and then the version's list; CurrentVariantName and
    // ActiveBundles rely on that order.
    std::vector<AssetBundleData> Active;
    int VariantsCount = 0;
    int VariantIndex = 0;

    std::deque<AssetBundleData> Queue;  // its first is the one on its way
    Web::PendingRequest Download;
    int TotalBundles = 0;
    int StartedBundles = 0;
    int64_t TotalBytes = 0;
    int64_t CompletedBytes = 0;
};

BundleUpdate update;
bool isDataCorrupted = false;
Ref<const Object> listenerOwner;
IAssetBundleLoaderListener* bundleListener = nullptr;

std::filesystem::path ListCopy() {
    return Device::DataFolder() / "bundles.list";
}

void GiveUp(std::string_view what, std::string_view why) {
    spdlog::warn("The game goes on without bundles, because {}: {}", what, why);
    isDataCorrupted = true;
}

/// The name becomes part of a file's name, and must not lead out of the data folder.
bool IsHarmlessName(std::string_view name) {
    constexpr std::string_view Allowed = "abcdefghijklmnopqrstuvwxyz0123456789_-.";
    // Capitals pass as well, but no slash does, so "../x" is refused. A lone ".." passes, and ends
    // up as the plain file name "ab_..".
    return !name.empty() && ToLower(name).find_first_not_of(Allowed) == name.npos;
}

/// The version's bundles; none if the list has no entry for it. Throws `Wire::Malformed`.
std::optional<AssetBundleVersionPack> FindVersion(std::string_view listText, std::string_view version) {
    const Wire::Json list = Wire::Parse(listText);
    // Going through a JSON null yields no entries, so without this test a broken list could pass
    // for one that lacks the version.
    if (!Wire::Member(list, "versions").is_array())
        throw Wire::Malformed("no versions");
    for (const Wire::Json& entry : Wire::Member(list, "versions")) {
        if (Wire::Read<std::string>(Wire::Member(entry, "version")) != version)
            continue;
        if (!Wire::Member(entry, "list").is_array())
            throw Wire::Malformed("no list");
        AssetBundleVersionPack pack{Wire::Read<std::vector<AssetBundleData>>(Wire::Member(entry, "list")),
                                    Wire::ReadValues<AssetBundleData>(Wire::Member(entry, "variants"))};
        const auto isUnusable = [](const AssetBundleData& each) { return !IsHarmlessName(each.name) || each.size < 0; };
        if (std::ranges::any_of(pack.List, isUnusable) || std::ranges::any_of(pack.Variants, isUnusable))
            throw Wire::Malformed("a bundle with an impossible name or size");
        return pack;
    }
    return std::nullopt;
}

/// The server's list if it can be read, and then it is the device's copy from now on; else that copy.
std::string NewestGoodList(const Web::Response& answer, std::string_view version) {
    try {
        if (!answer.IsOk())
            throw std::runtime_error(answer.Error);
        // Called only for its throw. A list without this version is readable too and replaces the
        // copy, and the check then ends in a mismatch.
        FindVersion(answer.Body, version);
    } catch (const std::exception& error) {
        spdlog::info("The server has no readable list of bundles: {}", error.what());
        return Files::ReadFromDisk(ListCopy());
    }
    try {
        ReplaceFile(ListCopy(), answer.Body);
    } catch (const std::system_error& error) {
        spdlog::warn("The list of bundles cannot be kept: {}", error.what());
    }
    return answer.Body;
}

BundleUpdate PlanUpdate(const AssetBundleVersionPack& pack) {
    BundleUpdate plan{.Active = pack.List, .VariantsCount = static_cast<int>(pack.Variants.size())};
    if (plan.VariantsCount > 0) {
        if (!NetworkEngine::IsAuthenticated())
            throw std::runtime_error("no variant can be chosen without a user id");
        plan.VariantIndex = UserIdHelper::GetVariantByUserIdHash(plan.VariantsCount);
        // With variants x and y, index 1 and a list of a and b, Active becomes y, a, b. If only a
        // is up to date, the queue gets y and b, and TotalBundles is 2.
        plan.Active.insert(plan.Active.begin(), pack.Variants[plan.VariantIndex]);
    }
    for (const AssetBundleData& bundle : plan.Active) {
        if (IsBundleNeedToUpdate(bundle)) {
            plan.Queue.push_back(bundle);
            plan.TotalBytes += bundle.size;
            ++plan.TotalBundles;
        }
    }
    return plan;
}

void FinishCheck(const Web::Response& answer, const std::string& version) {
    std::optional<AssetBundleVersionPack> pack;
    try {
        // The plan is assigned only when it is complete, so a throw from PlanUpdate leaves the
        // former one in force.
        if ((pack = FindVersion(NewestGoodList(answer, version), version)))
            update = PlanUpdate(*pack);
    } catch (const std::exception& error) {
        return GiveUp("it has no list of them", error.what());
    }
    if (pack)
        bundleListener->AssetBundleCheckCompleted();
    else
        bundleListener->AssetBundleVersionMismatch();
}

/// Throws unless the file is an archive with the listed hash. The list may use any text as a hash, so only one that
/// has the shape of a SHA digest can be held against the file.
void VerifyBundle(const std::filesystem::path& file, const AssetBundleData& bundle) {
    const std::string listed = ToLower(bundle.sha);
    const bool isHexadecimal = listed.find_first_not_of("0123456789abcdef") == listed.npos;
    // 64 hexadecimal digits are the 256 bits of SHA-256, and 40 are the 160 bits of SHA-1. For any
    // other length there is no digest, and the comparison is left out.
    const auto digest = listed.size() == 64 ? Digest::Sha256 : listed.size() == 40 ? Digest::Sha1 : nullptr;
    if (isHexadecimal && digest && digest(Files::ReadFromDisk(file)) != listed)
        throw std::runtime_error("it hasn't the listed hash");
    // The contents are dropped: reading each packed file lets an error in it throw before the
    // bundle takes its place, also where no hash could be compared.
    for (const ContentFile& packed : Files::OpenArchive(file))
        packed.Read();
}

void TakeDownload(const std::filesystem::path& download) {
    const AssetBundleData bundle = update.Queue.front();
    const auto fault = std::make_shared<std::string>();
    const auto moveIntoPlace = [=, place = GetBundleFilePath(bundle.name)] {
        try {
            VerifyBundle(download, bundle);
            std::filesystem::rename(download, place);
        } catch (const std::exception& error) {
            *fault = error.what();
            std::error_code leftBehind;
            std::filesystem::remove(download, leftBehind);
        }
    };
    Background::Run(listenerOwner, moveIntoPlace, [=] {
        if (!fault->empty())
            return GiveUp(bundle.name + " is damaged", *fault);
        // Written after the file is in place. If the game ends between the two, the old hash still
        // stands there, and IsBundleNeedToUpdate has the bundle fetched again.
        Preferences::SetText(GetBundlePrefsName(bundle.name), bundle.sha);
        update.CompletedBytes += bundle.size;
        // The request and the queue's first go together, or the finished download's progress would
        // be counted for the next bundle.
        update.Download = {};
        update.Queue.pop_front();
        DownloadBundles();
    });
}

}  // namespace

void SetBundleListener(const Object* owner, IAssetBundleLoaderListener* listener) {
    listenerOwner = owner;
    bundleListener = listener;
}

void CheckBundles(std::string targetVersion) {
    isDataCorrupted = false;
    NetworkEngine::GetBundleListRequest(listenerOwner,
                                        [=](const Web::Response& answer) { FinishCheck(answer, targetVersion); });
}

// Each finished bundle calls this again: with two in the queue, the first call starts one, the
// second the other, and the third reports the end. With an empty queue the listener is called
// before this returns.
void DownloadBundles() {
    if (isDataCorrupted)
        return;
    if (update.Queue.empty())
        return bundleListener->AssetBundleDownloadCompleted();

    // Named like a bundle that no list can name, so that the clean-up removes what a crash leaves of it.
    const std::filesystem::path download = GetBundleFilePath("~download");
    const AssetBundleData& bundle = update.Queue.front();
    ++update.StartedBundles;
    update.Download = NetworkEngine::GetBundleRequest(listenerOwner, bundle.file, download, bundle.size,
                                                      [=, name = bundle.name](const Web::Response& answer) {
                                                          if (answer.IsOk())
                                                              TakeDownload(download);
                                                          else
                                                              GiveUp(name + " has not come", answer.Error);
                                                      });
}

// Needs a check that has succeeded: while Active is empty, every file with the prefix is up for
// deletion.
void CleanUpDownloadedBundles() {
    std::error_code ignored;  // a file that stays costs only space
    for (const auto& file : std::filesystem::directory_iterator(Device::DataFolder(), ignored)) {
        const std::string name = file.path().filename();
        const auto isThisFile = [&](const AssetBundleData& bundle) {
            // For a name shorter than the prefix `substr` would throw; the condition below tests
            // the prefix first and so prevents that.
            return EqualsIgnoringCase(bundle.name, name.substr(BundleFilePrefix.size()));
        };
        if (name.starts_with(BundleFilePrefix) && std::ranges::none_of(update.Active, isThisFile))
            std::filesystem::remove(file, ignored);
    }
}

std::vector<AssetBundle> ActiveBundles() {
    std::vector<AssetBundle> bundles;
    // The third value marks the variant: `bundles` is still empty when it is worked out for the
    // first one, and only then.
    for (const AssetBundleData& bundle : update.Active)
        bundles.push_back({bundle.name, GetBundleFilePath(bundle.name), bundles.empty() && VariantsCount() > 0});
    return bundles;
}

bool IsDataCorrupted() {
    return isDataCorrupted;
}

bool IsBundleNeedToUpdate(const AssetBundleData& bundle) {
    std::error_code missing;
    const uintmax_t size = std::filesystem::file_size(GetBundleFilePath(bundle.name), missing);
    // The hash is the one noted at the last download; the file itself is not hashed again. A file
    // of the right size is therefore fetched anew if the listed text differs at all, even in
    // capitals.
    return missing || std::cmp_not_equal(size, bundle.size) ||
           Preferences::GetText(GetBundlePrefsName(bundle.name)) != bundle.sha;
}

std::string GetBundlePrefsName(std::string_view name) {
    return fmt::format("b:{}", name);
}

std::filesystem::path GetBundleFilePath(std::string_view name) {
    return Device::DataFolder() / fmt::format("{}{}", BundleFilePrefix, name);
}

int VariantsCount() {
    return update.VariantsCount;
}

int CurrentVariantIndex() {
    return update.VariantIndex;
}

std::string CurrentVariantName() {
    return VariantsCount() > 0 ? update.Active.front().name : "False";
}

int TotalBundlesToDownload() {
    return update.TotalBundles;
}

int CurrentBundlesDownloaded() {
    return update.StartedBundles;
}

int64_t TotalBytesToDownload() {
    return update.TotalBytes;
}

int64_t CurrentBytesDownloaded() {
    const double size = update.Queue.empty() ? 0 : update.Queue.front().size;
    // With 1000 bytes completed and half of a bundle of 400 come, this gives 1200.
    return update.CompletedBytes + static_cast<int64_t>(CurrentBundleDownloadProgress() * size);
}

float CurrentBundleDownloadProgress() {
    return update.Download.Progress();
}

}  // namespace game::AssetBundleLoader
