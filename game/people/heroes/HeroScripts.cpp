// What conditions and conversations can ask of the heroes, and do to them.

#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/HeroPresentation.h"
#include "game/people/heroes/HeroTaskManager.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/player/state/SceneStates.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

// The hero is created beside the first order board and then queued like any newcomer. Without a
// board in the scene nothing happens.
void ShowAsNewHero(std::string name) {
    const auto isBoard = [](const SceneObjectView* view) {
        return view->Model().Data().Type == cfg::SceneObjectType::OrderBoard;
    };
    const std::vector<SceneObjectView*> views = SceneManager::instance->SceneObjectViews();
    const auto board = std::ranges::find_if(views, isBoard);
    if (board == views.end())
        return;
    CharacterManager& characters = *CharacterManager::instance;
    if (FarmCharacter* hero = characters.Spawn(name, (*board)->GetNode()->Position() + Vec3(1, 0, 0))) {
        // ShowQueue() passes over heroes who count as shown, so the flag is cleared before he is
        // queued.
        hero->SaveState->Shown = false;
        characters.Presentation().AddToShowQueue(*hero);
        characters.Presentation().TryShowNewHero();
    }
}

// Leaves `rest` seconds until the next request: if generating one takes 600 and `rest` is 10, the
// timer is set to 590 elapsed. Houses that already have a request are passed over.
void SpeedUpHouseTasksGen(float rest) {
    for (const FarmHouse* house : SceneManager::instance->GetObjectsByType<FarmHouse>()) {
        if (FarmHouseState& state = house->HouseState(); !state.TaskRequest)
            state.TaskGenerationTimer.SetElapsedSeconds(HeroTaskManager::GetTaskGenerationTime() - rest);
    }
}

/// Whether a hero who is ready to rise asks for that item.
bool HeroWants(std::string itemId) {
    // Compares the item alone. The amount asked for, and what the player owns, play no part.
    const auto isWanted = [&](const cfg::ItemPile& pile) { return pile.Item->Id == itemId; };
    return std::ranges::any_of(CharacterManager::instance->Characters(), [&](const FarmCharacter* hero) {
        return hero && hero->IsReadyToLevelUp() && std::ranges::any_of(hero->GetHeroNextLevelRequirement(), isWanted);
    });
}

// The object is there for its constructor, which hands over the function that registers these
// names. Nothing refers to it by name, so the registration depends on this file being linked in.
const LuaRegistrator heroFunctions([](Script& script) {
    script.Register("hasHero", [](std::string id) { return CharacterManager::instance->HasHero(id); });
    script.Register("heroWants", HeroWants);
    script.Register("hasPremiumHero", [] { return CharacterManager::instance->PlayerHasPremiumHero(); });
    script.Register("showAsNewHero", ShowAsNewHero);
    script.Register("speedTasksGen", SpeedUpHouseTasksGen);
});

}  // namespace
}  // namespace game
