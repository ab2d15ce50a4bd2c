// Production without its windows: starting it, and collecting what is ready.

#include "game/configuration/DB.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/pasture/BeesVisual.h"
#include "game/production/pasture/FarmAnimalView.h"
#include "game/production/pasture/FarmAnimalVisual.h"
#include "game/production/pasture/PastureView.h"
#include "tests/play/driver/Words.h"
#include "tests/play/driver/words/farm/FarmWords.h"

namespace play {
namespace {

using namespace game;

/// Into a factory's queue, or into a field's first free cell.
void Produce(SceneObjectBase& building, const cfg::Recipe& recipe) {
    auto* field = dynamic_cast<FarmField*>(&building);
    const ProductionResult result = field ? field->TryStartNew(recipe, field->GetFreeCell())
                                          : dynamic_cast<FarmFactory&>(building).TryQueue(recipe);
    if (result != ProductionResult::Done)
        throw std::runtime_error(std::string(NameOf(result)));
}

void CollectAll(SceneObjectBase& building) {
    if (auto* field = dynamic_cast<FarmField*>(&building)) {
        for (int cell = 0; cell < field->CellsCount(); ++cell)
            field->TryCollect(cell);
    } else if (auto* pasture = dynamic_cast<FarmPasture*>(&building)) {
        for (int animal = 0; animal < pasture->AnimalCount(); ++animal)
            pasture->CollectFromAnimal(animal);
    } else {
        dynamic_cast<FarmFactory&>(building).TryCollectAll();
    }
}

const Words productionWords([](Script& script, Player& player) {
    for (const char* word : {"queue", "sow"}) {
        script.Register(word, [](ScriptValue object, std::string recipe) {
            Produce(ObjectNamed(object), DB::instance->GameData.GetRecipe(recipe));
        });
    }
    script.Register("collect_all", [](ScriptValue object) { CollectAll(ObjectNamed(object)); });
    script.Register("ready", [](ScriptValue object) {
        return static_cast<int>(dynamic_cast<ProductionObjectBase&>(ObjectNamed(object)).FinishedProducts().size());
    });
    script.Register("animal_shows", [](ScriptValue object, int number) {
        const auto& pasture = dynamic_cast<PastureView&>(*ObjectNamed(object).View());
        const FarmAnimalView& view = *pasture.Animals().at(number - 1);
        const bool hasSwarm = view.InProgressEffect && view.InProgressEffect->IsShown();
        return view.Visual().CurrentSkin() + " " + view.Visual().CurrentLoop() + (hasSwarm ? " with a swarm" : "");
    });
    script.Register("close_for",
                    [&player](double hours) { player.StayAway(std::chrono::seconds(std::llround(hours * 3600))); });
});

}  // namespace
}  // namespace play
