// The game's beginning and end, and what its settings change.

#include "engine/device/Device.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeUtils.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

// Registers script words that act on the player or read the clock, the sound volumes and the
// clipboard. Words that need the player hold it by reference, so it must outlive the script's use
// of them.
const Words startWords([](Script& script, Player& player) {
    script.Register("ask_for_consent", [&player] { player.HasAgreed = false; });
    script.Register("reopen", [&player] { player.Reopen([] {}); });
    script.Register("has_quit", [&player] { return player.HasQuit(); });
    script.Register("time_of_day", [] { return static_cast<double>(game::TimeUtils::CurrentUnixTime()) / 1000; });
    script.Register("set_clock_forward", [&player](double hours) {
        // Hours may be fractions: 0.5 becomes 1800 seconds, rounded to the nearest whole one.
        player.SetClockForward(std::chrono::seconds(std::llround(hours * 3600)));
    });
    script.Register("volumes",
                    [] { return std::tuple(game::SoundEngine::MusicVolume(), game::SoundEngine::SfxVolume()); });
    script.Register("clipboard", [] { return Device::Clipboard(); });
});

}  // namespace
}  // namespace play
