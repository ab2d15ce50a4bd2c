// The hand of the lessons, and how far they have come.

#include "engine/draw/Screen.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/tutorial/TutorialBubble.h"
#include "game/tutorial/TutorialHand.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

// Registers script words that report where the tutorial hand points, which bubble line is shown
// and which lesson parts are completed. It also hands the environment's FORM to the script as a
// global.
const Words handWords([](Script& script, Player& /*player*/) {
    script.Register("hand", [] {
        const TutorialHand* hand = TutorialHand::Instance;
        // Without a hand or a target both values stay empty, so a script can tell this from an
        // empty list of places.
        if (!hand || !hand->Target())
            return std::tuple(ScriptValue(), ScriptValue());
        std::vector<ScriptValue> places;
        for (const Vec2& pixel : hand->Points())
            places.emplace_back(ScriptValue::List{pixel.x / Screen::Size().x, 1 - pixel.y / Screen::Size().y});
        return std::tuple(ScriptValue(places), ScriptValue(hand->Target()->Path()));
    });
    script.Register("bubble", [] {
        const cfg::TutorialBubble* line = TutorialBubble::Instance ? TutorialBubble::Instance->Current() : nullptr;
        return line ? std::optional(line->Id) : std::nullopt;
    });
    script.Register("parts_done", [] {
        std::vector<std::string> parts;
        for (const auto& lesson : GameController::Instance->PlayerState->TutorialState.Sequences) {
            // Lesson and part are joined by a blank, because a part's name alone need not be
            // unique among lessons.
            for (const std::string& part : lesson->CompletedParts)
                parts.push_back(lesson->Name + " " + part);
        }
        return parts;
    });
    // Read once, at registration; an unset variable gives null, which becomes an empty script
    // value.
    const char* form = std::getenv("FORM");
    script.SetGlobal("only_form", form ? ScriptValue(form) : ScriptValue());
});

}  // namespace
}  // namespace play
