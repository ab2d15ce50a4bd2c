/*
 * Lets a script switch the game's devkeys on or off through one shared flag.
 */
#include "game/developer/devkeys/Devkey.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words developerWords([](Script& script, Player&) {
    script.Register("allow_devkeys", [](bool areAllowed) { game::Devkey::AreAllowed = areAllowed; });
});

}  // namespace
}  // namespace play
