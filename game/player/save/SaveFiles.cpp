#include "game/player/save/SaveFiles.h"

#include <algorithm>

#include <fcntl.h>
#include <spdlog/spdlog.h>
#include <unistd.h>

#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "game/player/save/SaveFormat.h"

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view CurrentSave = "save.data", NewSave = "save.new", BackupSave = "save.bak";

/// "<file>.<mark>-1", or the first higher number that no file has. After the hundredth, the oldest makes way.
fs::path NameAside(const fs::path& file, std::string_view mark) {
    constexpr size_t MostKept = 100;  // a choice of farms leaves one each time that it is tried again
    std::vector<fs::path> names;
    std::error_code error;
    while (names.size() < MostKept) {
        names.emplace_back(fmt::format("{}.{}-{}", file.string(), mark, names.size() + 1));
        if (!fs::exists(names.back(), error))
            return names.back();
    }
    return *std::ranges::min_element(names, {}, [&](const fs::path& name) { return fs::last_write_time(name, error); });
}

/// Makes new names outlast a power cut. Where that fails the old names hold, and those are a whole save too.
void SyncFolder(const fs::path& folder) {
    if (const int descriptor = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC); descriptor >= 0) {
        fsync(descriptor);
        close(descriptor);
    }
}

}  // namespace

SaveFiles::SaveFiles() : _folder(Device::DataFolder()), _cipher(SaveCipher::FromSettings()) {}

void SaveFiles::Write(std::string document) const {
    ReplaceFile(_folder / NewSave, _cipher.Seal(std::move(document)));
    if (fs::exists(_folder / CurrentSave))
        fs::rename(_folder / CurrentSave, _folder / BackupSave);
    fs::rename(_folder / NewSave, _folder / CurrentSave);
    SyncFolder(_folder);
}

void SaveFiles::WriteAside(std::string document) const {
    ReplaceFile(NameAside(_folder / CurrentSave, "replaced"), _cipher.Seal(std::move(document)));
}

SaveFiles::Found SaveFiles::Read() const {
    Found found;
    for (const std::string_view name : {CurrentSave, NewSave, BackupSave}) {
        const fs::path file = _folder / name;
        if (!fs::exists(file))
            continue;
        try {
            found.State = SaveFormat::FromBson(_cipher.Open(Files::ReadFromDisk(file)));
            break;
        } catch (const SaveFormat::Damaged& damage) {
            spdlog::warn("Can't parse save file! {}: {}", file.string(), damage.what());
            found.Damaged.push_back(file);
        }
    }
    return found;
}

void SaveFiles::TidyUp(const std::vector<fs::path>& damaged) const {
    std::error_code error;
    for (const fs::path& file : damaged) {
        if (fs::rename(file, NameAside(file, "damaged"), error); error)
            spdlog::error("Cannot keep {} aside: {}", file.string(), error.message());
    }
    for (const fs::path& file : fs::directory_iterator(_folder, error)) {
        if (file.stem() == NewSave && file.extension().string().starts_with(".part-"))
            fs::remove(file, error);
    }
}

void SaveFiles::Delete() const {
    for (const std::string_view name : {BackupSave, NewSave, CurrentSave})
        fs::remove(_folder / name);
}

}  // namespace game
