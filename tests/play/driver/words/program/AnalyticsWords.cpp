/*
 * Hands a script the whole text of the analytics file in the data folder, or an empty text while
 * there is no such file.
 */
#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "game/analytics/Sinks.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words analyticsWords([](Script& script, Player& /*player*/) {
    script.Register("reported", [] {
        const std::filesystem::path file = Device::DataFolder() / game::AppAnalytics::FileName;
        return std::filesystem::exists(file) ? Files::ReadFromDisk(file) : "";
    });
});

}  // namespace
}  // namespace play
