// Every game of the fair has its scene.

#include "engine/scene/Template.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Fair.h"
#include "game/fair/minigame/MiniGameController.h"

namespace game {
namespace {

const ContentRule fairGamesHaveScenes([](ContentChecker& check) {
    for (const cfg::FairGames& fairGame : check.Documents().GetFairGames())
        check.Need<Template>({fairGame, "Name"}, "scenes/" + MiniGameController::SceneName(fairGame.Name));
});

}  // namespace
}  // namespace game
