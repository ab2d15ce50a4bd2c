// The lessons, which all count as completed in scenarios until one asks for them.

#include <algorithm>

#include "game/core/Unasked.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialSequence.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

// Registers script words that choose which lessons may be taught, start one by name and report
// progress. The choice is a predicate shared through `Unasked::Lesson`; the other words ask the
// tutorial manager or the player's saved tutorial state.
const Words curriculumWords([](Script& script, Player&) {
    using game::TutorialManager;
    // The names stand between blanks; without any, all are taught.
    script.Register("set_curriculum", [](std::string names) {
        // The predicate outlives this call, so it keeps its own copy of the names.
        game::Unasked::Lesson = [names](std::string_view name) {
            // Blanks on both sides let only whole names match: in "move plant", "plant" is found
            // but "plan" is not.
            return names.empty() || (" " + names + " ").find(" " + std::string(name) + " ") != std::string::npos;
        };
        // The choice may be made before the game has loaded; then only the predicate changes and
        // nothing is started.
        if (TutorialManager::instance && game::GameController::Instance->PlayerControl)
            TutorialManager::instance->RunStartTutorial();
    });
    script.Register("start_lesson", [](std::string name) { TutorialManager::instance->RunSequence(name, true); });
    script.Register("lesson", [] {
        const game::TutorialSequence* running = TutorialManager::instance->Current();
        return running ? running->Name() : "";
    });
    script.Register("lesson_parts", [](std::string name) {
        const auto* saved = game::GameController::Instance->PlayerState->TutorialState.FindSequence(name);
        // A lesson without a saved entry counts as zero parts.
        return saved ? static_cast<int>(saved->CompletedParts.size()) : 0;
    });
    script.Register("lessons_done", [] {
        const auto& known = game::GameController::Instance->PlayerState->TutorialState.Sequences;
        return static_cast<int>(std::ranges::count(known, true, &game::TutorialSequenceState::Completed));
    });
    script.Register("lesson_done", [](std::string name) {
        return TutorialManager::instance->SequenceIsCompleted(name) && !TutorialManager::instance->IsActive(name);
    });
});

}  // namespace
}  // namespace play
