// Every game of the fair has all that MiniGameBase.h asks for.

#include <algorithm>
#include <set>

#include "engine/draw/textures/Texture.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Fair.h"
#include "game/fair/FairIcons.h"
#include "game/fair/FairManager.h"
#include "game/fair/minigame/MiniGameBase.h"
#include "game/fair/minigame/MiniGameController.h"
#include "game/fair/windows/UIWindowFair.h"

namespace game {
namespace {

std::vector<std::string_view> ClassesOfGames() {
    std::vector<std::string_view> names;
    for (const ComponentClass* type : ComponentClass::All()) {
        // One instance of every component class is made just to test its type, so each class must
        // bear being constructed outside a scene.
        if (dynamic_cast<const MiniGameBase*>(type->Make().get()))
            names.push_back(type->Name);
    }
    return names;
}

/// Whether there is such an element below this one. The root itself doesn't count: loading a scene drops it.
bool Holds(const Element& element, std::string_view tag) {
    return std::ranges::any_of(element.Children,
                               [&](const auto& child) { return child->Tag == tag || Holds(*child, tag); });
}

// All game classes start out as absent, and each configured game strikes off the class found in
// its scene. Whatever remains at the end has no scene that holds it.
const ContentRule fairGamesAreComplete([](ContentChecker& check) {
    const std::vector<std::string_view> classes = ClassesOfGames();
    std::set<std::string_view> absent(classes.begin(), classes.end());
    for (const cfg::FairGames& game : check.Documents().GetFairGames()) {
        const ContentChecker::Place name(game, "Name");
        const std::string scene = "scenes/" + MiniGameController::SceneName(game.Name);
        check.Need<Template>(name, scene);
        check.Need<Template>(name, UIWindowFair::PosterPath(game.Name));
        check.Need<Texture>(name, FairGameIcon(game.Name));
        check.NeedText(name, FairManager::TitleOf(game.Name));
        // Names are compared as they stand, so a day whose Minigame is `All` doesn't count for any
        // single game.
        check.Expect(std::ranges::count(check.Documents().GetFairDays(), game.Name, &cfg::FairDays::Minigame) > 0, name,
                     "is the Minigame of no FairDays, so the schedule leaves it out");

        const std::optional<ContentFile> file = Files::Find(scene, Template::Extensions);
        // The scene was already asked for by Need above, so a missing file only skips the checks
        // of its content.
        if (!file)
            continue;
        const Asset<Template> content = Template::Decode(*file);
        // The first match in the order of `classes` wins. If a scene held two games, the second
        // would stay absent unless another scene accounts for it.
        const auto played = std::ranges::find_if(classes, [&](auto type) { return Holds(content->Root(), type); });
        if (played == classes.end()) {
            check.Report(file->Path, "holds no game below its root");
            continue;
        }
        // Two games may share a class, as erasing a name that is already gone does nothing.
        absent.erase(*played);
        check.Expect(Holds(content->Root(), "MiniGameScreens"), file->Path, "needs UI/Fair/Screens");
    }
    for (const std::string_view type : absent)
        check.Report(fmt::format("configuration/: no FairGames has a scene that holds the game {}", type));
});

}  // namespace
}  // namespace game
