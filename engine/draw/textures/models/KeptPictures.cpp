#include "engine/draw/textures/models/KeptPictures.h"

#include <algorithm>
#include <mutex>

#include <spdlog/spdlog.h>

#include "engine/assets/Files.h"
#include "engine/core/Digest.h"
#include "engine/core/Errors.h"
#include "engine/device/FileReplacement.h"

namespace engine::KeptPictures {
namespace {

namespace fs = std::filesystem;

/// All pictures of one build take a quarter of this.
constexpr uintmax_t MostBytes = 64 << 20;

std::mutex mutex;
fs::path keptIn;

fs::path FileOf(const std::string& name) {
    const std::scoped_lock lock(mutex);
    return keptIn.empty() ? fs::path() : keptIn / name;
}

void RemoveLongUnused(const fs::path& folder) {
    std::vector<std::tuple<fs::file_time_type, fs::path, uintmax_t>> files;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) {
        if (entry.is_regular_file())
            files.emplace_back(entry.last_write_time(), entry.path(), entry.file_size());
    }
    std::ranges::sort(files, std::greater());
    uintmax_t bytes = 0;
    for (const auto& [time, file, size] : files) {
        if ((bytes += size) > MostBytes)
            fs::remove(file);
    }
}

}  // namespace

void KeepIn(const fs::path& folder) {
    {
        const std::scoped_lock lock(mutex);
        keptIn = folder;
    }
    if (folder.empty())
        return;
    try {
        fs::create_directories(folder);
        RemoveLongUnused(folder);
    } catch (const fs::filesystem_error& error) {
        spdlog::warn("Pictures that were drawn may be lost at the end: {}", error.what());
    }
}

std::string NameOf(std::string_view description) {
    // Another build may draw the same model in another way.
    static const std::string build = [] {
        const fs::path program = "/proc/self/exe";
        std::error_code unknown;
        return fmt::format("{} {}", fs::last_write_time(program, unknown).time_since_epoch().count(),
                           fs::file_size(program, unknown));
    }();
    return Digest::Sha256(fmt::format("{} {}", build, description));
}

std::optional<PackedBitmap> Find(const std::string& name, glm::ivec2 size) {
    const fs::path file = FileOf(name);
    std::error_code error;
    if (file.empty() || !fs::exists(file, error))
        return std::nullopt;
    // What is in use stays the longest.
    fs::last_write_time(file, fs::file_time_type::clock::now(), error);
    try {
        return PackedBitmap::FromBytes(Files::ReadFromDisk(file), size);
    } catch (const ContentError&) {
        return std::nullopt;
    }
}

void Keep(const std::string& name, const PackedBitmap& picture) {
    const fs::path file = FileOf(name);
    if (file.empty())
        return;
    try {
        FileReplacement replacement(file);
        replacement.Write(picture.Bytes());
        replacement.CommitUnsynced();
    } catch (const std::system_error& error) {
        // The disk may be full for hundreds of them, and the player has lost nothing.
        static std::once_flag told;
        std::call_once(told, [&] { spdlog::warn("Drawn pictures are not kept: {}", error.what()); });
    }
}

}  // namespace engine::KeptPictures
