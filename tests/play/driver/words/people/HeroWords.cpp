// The heroes: their levels and jobs, and the requests of the houses.

#include <boost/describe/enum_from_string.hpp>

#include "game/configuration/documents/Heroes.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/player/state/SceneStates.h"
#include "tests/play/driver/Words.h"
#include "tests/play/driver/words/farm/FarmWords.h"

namespace play {
namespace {

using namespace game;

// Asks HasHero first, so that a hero who is not there yet ends the script with an error that names
// the id.
FarmCharacter& HeroWithId(const std::string& id) {
    if (!CharacterManager::instance->HasHero(id))
        throw std::runtime_error(fmt::format("{} has not come to the farm", id));
    return *CharacterManager::instance->GetCharacter(id);
}

// Gives the request inside the house's saved state itself, not a copy, so set_request_kind can
// change it through this. An object that is not a house makes the cast throw.
std::optional<HeroTaskRequestState>& RequestAt(const ScriptValue& house) {
    return dynamic_cast<FarmHouse&>(ObjectNamed(house)).HouseState().TaskRequest;
}

const Words heroWords([](Script& script, Player& player) {
    script.Register("hero_level", [](std::string id) {
        const SceneCharacterState& state = *HeroWithId(id).SaveState;
        return std::tuple(state.Level, state.Experience);
    });
    script.Register("hero_jobs", [](std::string id) {
        const SceneCharacterState& state = *HeroWithId(id).SaveState;
        // The task at hand and an upgrade in progress count as one together: two subtasks with
        // both of these make 3, not 4.
        return static_cast<int>(state.SubTasks.size()) + (state.CurrentTask || state.UpgradeInProgress ? 1 : 0);
    });
    script.Register("hero_stands", [](std::string id) {
        const Vec3 position = HeroWithId(id).GetNode()->Position();
        return std::tuple(position.x, position.z);
    });
    script.Register("train_hero", [&player](std::string id) {
        HeroWithId(id).AddNextLevelExperience();
        player.Wait(0);
    });

    // The words below take the request with value(), which throws when the house has none, so a
    // script that is not sure should ask this first.
    script.Register("has_request", [](ScriptValue house) { return RequestAt(house).has_value(); });
    script.Register("request_asks", [](ScriptValue house) {
        const std::vector<ItemPileState>& asked = RequestAt(house).value().RequestItems;
        // Tells of the first item asked for and leaves out the others; a request that asks for
        // nothing gives an empty name and 0.
        return asked.empty() ? std::tuple(std::string(), 0) : std::tuple(asked.front().ItemName, asked.front().Count);
    });
    script.Register("request_pays", [](ScriptValue house, std::string item) {
        int count = 0;
        // Adds up all piles of that item: piles of 2 and 3 planks give 5. An item that is not
        // among the rewards gives 0.
        for (const ItemPileState& pile : RequestAt(house).value().RewardItems)
            count += pile.ItemName == item ? pile.Count : 0;
        return count;
    });
    script.Register("set_request_kind", [](ScriptValue house, std::string kind) {
        // Writes straight into the saved request. The kind must be spelled as the enumerator is;
        // otherwise nothing is written and the script ends with an error.
        if (!boost::describe::enum_from_string(kind.c_str(), RequestAt(house).value().Specialization))
            throw std::runtime_error(fmt::format("there is no specialization {}", kind));
    });
});

}  // namespace
}  // namespace play
