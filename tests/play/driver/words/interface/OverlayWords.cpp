/*
 * Lets a script ask which overlay lies on top, list templates and change the language. on_top
 * answers with an empty text when nothing is open, which spares scripts an error; speak parses the
 * name into a language before setting it.
 */
#include "engine/core/Parse.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/UIManager.h"
#include "tests/play/driver/Words.h"
#include "tests/support/Templates.h"

namespace play {
namespace {

const Words overlayWords([](Script& script, Player& /*player*/) {
    script.Register("on_top", [] {
        const game::UIOverlayBase* top = game::UIManager::instance->GetTop();
        return top ? top->GetNode()->Name() : "";
    });
    script.Register("templates", tests::TemplatesIn);
    script.Register("speak", [](std::string name) {
        game::LocalizationLanguage language{};
        Parse(name, language);
        game::LocalizationEngine::SetLanguage(language);
    });
});

}  // namespace
}  // namespace play
