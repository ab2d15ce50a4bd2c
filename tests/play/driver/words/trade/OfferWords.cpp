// Offers.

#include "game/core/Unasked.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

// Sets the shared flag for offers; a call without an argument turns them on.
const Words offerWords([](Script& script, Player&) {
    script.Register("make_offers", [](std::optional<bool> areMade) { game::Unasked::Offers = areMade.value_or(true); });
});

}  // namespace
}  // namespace play
