/*
 * Gives play scripts the word "reported", which returns the analytics file's whole text, or
 * nothing if the file can't be opened.
 */
#include <fstream>

#include "engine/device/Device.h"
#include "game/analytics/Sinks.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words analyticsWords([](Script& script, Player& /*player*/) {
    script.Register("reported", [] {
        std::ifstream file(Device::DataFolder() / game::AppAnalytics::FileName);
        return std::string(std::istreambuf_iterator<char>(file), {});
    });
});

}  // namespace
}  // namespace play
