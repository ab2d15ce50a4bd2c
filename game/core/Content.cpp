#include "game/core/Content.h"

#include <spdlog/spdlog.h>

#include "engine/assets/Files.h"
#include "engine/core/Errors.h"
#include "game/core/texts/LocalizationEngine.h"

namespace game {
namespace {

/// Until Nunito has been fetched, a font of the system stands in for it: its files are found only where no .woff2 is.
void MountStandInFont() {
    const std::filesystem::path standIn = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";
    if (!std::filesystem::exists(standIn))
        return;
    for (const char* letters : {"latin", "latin-ext", "cyrillic"}) {
        for (const int weight : {800, 900}) {
            // Three sets of letters in two weights give six paths, such as
            // "fonts/nunito-latin-800-normal.ttf", all read from the same file.
            const std::string path = fmt::format("fonts/nunito-{}-{}-normal.ttf", letters, weight);
            Files::Mount({{path, [standIn] { return Files::ReadFromDisk(standIn); }}});
        }
    }
}

}  // namespace

std::filesystem::path HomeFolder() {
    // Links are resolved, so the search starts beside the real program and not beside a link to
    // it.
    const std::filesystem::path program = std::filesystem::canonical("/proc/self/exe");
    // The loop ends before the root folder, so a `/content` is not found.
    for (auto folder = program.parent_path(); folder != folder.root_path(); folder = folder.parent_path()) {
        if (std::filesystem::is_directory(folder / "content"))
            return folder;
    }
    throw ContentError("There is no content folder beside or above {}", program.string());
}

void MountContent() {
    struct Package {
        const char* Folder;
        const char* Prefix;
    };
    constexpr Package Packages[] = {
        {"node_modules/@lobehub/fluent-emoji-3d/assets", "emoji/"},
        {"node_modules/@fontsource/nunito/files", "fonts/"},
    };

    const std::filesystem::path home = HomeFolder();
    for (const Package& package : Packages) {
        if (std::filesystem::is_directory(home / package.Folder))
            Files::MountFolder(home / package.Folder, package.Prefix);
        else
            spdlog::warn("{} is not installed; ./play fetches it when the network is there", package.Folder);
    }
    MountStandInFont();
    Files::MountFolder(home / "content");
    LocalizationEngine::ResetTermMap();
}

}  // namespace game
