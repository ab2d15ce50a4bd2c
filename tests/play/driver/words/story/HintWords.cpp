// The workers' hints for an idle player.

#include "game/configuration/documents/Tutorials.h"
#include "game/core/Unasked.h"
#include "game/guidance/hints/TutorialHintsManager.h"
#include "game/people/workers/FarmWorker.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

// Registers script words that let hints be given and look into the hints manager's list. Giving
// them only sets a shared flag; the other words change nothing.
const Words hintWords([](Script& script, Player& /*player*/) {
    script.Register("give_hints", [] { Unasked::Hints = true; });
    script.Register("hint", [] {
        // Where several hints are active, the first in the manager's order is reported.
        for (const TutorialHintBase* hint : TutorialHintsManager::instance->Hints()) {
            if (hint->IsActive())
                return std::tuple(hint->Data.Id, hint->GetWorker()->WorkerId());
        }
        return std::tuple(std::string(), -1);
    });
    script.Register("hint_applies", [](std::string id) {
        // Being in the list is enough; the hint need not be active.
        return std::ranges::any_of(TutorialHintsManager::instance->Hints(),
                                   [&](const TutorialHintBase* hint) { return hint->Data.Id == id; });
    });
});

}  // namespace
}  // namespace play
