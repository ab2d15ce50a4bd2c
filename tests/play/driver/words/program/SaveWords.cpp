/*
 * Saves, loads and damages farms for a script, and reads or changes a few fields of the running
 * game. Loading a farm and damaging files happen in the callback given to Player::Reopen, so that
 * they fall within the reopening.
 */
#include <cstdio>

#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "game/core/Content.h"
#include "game/player/GameController.h"
#include "game/player/GameSettingsManager.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"
#include "tests/play/driver/Words.h"
#include "tests/support/FullDisk.h"

namespace play {
namespace {

using namespace game;

// Flips the lowest bit of the middle byte and leaves the length as it was: in a file of 100 bytes
// that is byte 50. An empty file has no such byte, and at() throws.
void FlipABit(const std::filesystem::path& file) {
    std::string bytes = Files::ReadFromDisk(file);
    bytes.at(bytes.size() / 2) ^= 1;
    ReplaceFile(file, bytes);
}

const Words saveWords([](Script& script, Player& player) {
    script.Register("load_farm", [&player](std::string name) {
        const std::string saved = Files::ReadFromDisk(HomeFolder() / "tests/play/farms" / name);
        player.Reopen([&] { SaveEngine::Save(SaveFormat::FromJson(saved), false); });
    });
    script.Register("town", [] { return GameSettingsManager::instance->CityName(); });
    script.Register("name_town", [](std::string name) { GameSettingsManager::instance->SetCityName(name); });
    script.Register("save", [] {
        GameController::Instance->SaveGame(false);
        SaveEngine::Flush();
    });
    script.Register("save_on_full_disk", [] {
        // Earlier saves are flushed while the disk still has room, so the shortage meets just the
        // save below. The disk is full until the end of this scope, which is why the second flush
        // has to come inside it.
        SaveEngine::Flush();
        const tests::FullDisk disk;
        GameController::Instance->SaveGame(false);
        SaveEngine::Flush();
    });
    script.Register("reopen_damaged", [&player](std::vector<std::string> files) {
        player.Reopen([&] {
            for (const std::string& file : files)
                FlipABit(Device::DataFolder() / file);
        });
    });
    script.Register("reopen_after_version", [&player](std::string version) {
        // The version is changed in the player's state before the reopening, so the callback has
        // nothing left to do.
        GameController::Instance->PlayerState->Meta.BuildVersion = version;
        player.Reopen([] {});
    });
    script.Register("misplace_farm",
                    [] { GameController::Instance->PlayerState->ScenesState.CurrentScene = "Nowhere"; });
    script.Register("report", [](std::string line) {
        fmt::print("{}\n", line);
        // Output that goes to a pipe is held back until a buffer is full; flushing lets a reader
        // see the line at once.
        std::fflush(stdout);
    });
});

}  // namespace
}  // namespace play
