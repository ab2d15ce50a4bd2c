// The game's beginning and end.

#include "engine/device/Device.h"
#include "game/core/time/TimeUtils.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

struct Browser : Object {
    Browser() {
        Device::OnLinkOpened().Add(this, [this](const std::string& link) { Link = link; });
    }

    std::string Link;
};

const Words startWords([](Script& script, Player& player) {
    script.Register("ask_for_consent", [&player] { player.HasAgreed = false; });
    script.Register("reopen", [&player] { player.Reopen([] {}); });
    script.Register("has_quit", [&player] { return player.HasQuit(); });
    script.Register("time_of_day", [] { return static_cast<double>(game::TimeUtils::CurrentUnixTime()) / 1000; });

    const auto browser = std::make_shared<Browser>();
    script.Register("opened_link", [browser] { return std::exchange(browser->Link, ""); });
    script.Register("clipboard", [] { return Device::Clipboard(); });
});

}  // namespace
}  // namespace play
