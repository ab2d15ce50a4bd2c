#include <algorithm>
#include <filesystem>

#include "engine/core/Parse.h"
#include "game/core/Content.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/UIManager.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

/// The names of the game's own templates that lie directly in that folder of the interface.
std::vector<std::string> TemplatesIn(const std::string& folder) {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(game::HomeFolder() / "content/UI" / folder)) {
        if (file.path().extension() == ".xml")
            names.push_back(file.path().stem().string());
    }
    std::ranges::sort(names);
    return names;
}

const Words overlayWords([](Script& script, Player& /*player*/) {
    script.Register("on_top", [] {
        const game::UIOverlayBase* top = game::UIManager::instance->GetTop();
        return top ? top->GetNode()->Name() : "";
    });
    script.Register("templates", TemplatesIn);
    script.Register("speak", [](std::string name) {
        game::LocalizationLanguage language{};
        Parse(name, language);
        game::LocalizationEngine::SetLanguage(language);
    });
});

}  // namespace
}  // namespace play
