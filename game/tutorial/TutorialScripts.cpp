// What conditions and conversations can ask of the lessons.

#include "game/core/NotYet.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator tutorialFunctions([](Script& script) {
    script.Register("tutorialCompleted", [] {
        NotYet("tutorials: is the onboarding completed");
        return true;
    });
});

}  // namespace
}  // namespace game
