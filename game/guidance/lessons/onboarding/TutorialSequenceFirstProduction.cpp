/*
 * Leads the player through one recipe: queue it, hurry it, and take the product into the storage.
 * The three parts are judged by the state of the kitchen and the storage, where each later state
 * also satisfies the earlier steps, so a restarted lesson passes over what is done. The conditions
 * use the kitchen's view without a check and depend on Initialize ending the lesson if there is
 * none.
 */
#include "game/economy/InventoryManager.h"
#include "game/guidance/lessons/Steps/Factory.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/models/FarmFactory.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

/// The first fried egg, from the recipe into the storage. It leaves the kitchen's window open for the next lesson.
class TutorialSequenceFirstProduction : public AbstractTutorialSequence {
    void Initialize() override {
        if (!Kitchen::View())
            return Finish();
        DefaultLocks();
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupBase);
    }

    void CreateSequence() override {
        // An egg in the storage counts as cooked even when the table is empty, since it has then
        // been taken already.
        const auto isCooked = [] { return HasEgg() || !Kitchen::View()->Factory().Table().empty(); };
        const auto isBegun = [=] { return isCooked() || Kitchen::View()->Factory().HasWork(); };

        Part("SetRecipe")
            .Do([] { SendEvent("Finger_eggfactory", TutorialType::Basic); })
            .Then(OpenKitchen, "Tutorial_production_1")
            .Then(QueueRecipe, Kitchen::RecipeId, "Tutorial_production_2", "Tutorial_production_3", isBegun)
            .Do([] { SendEvent("Start_production", TutorialType::Basic); });
        // Each part opens the kitchen for itself, because after a restart it may be the first to
        // run.
        Part("SpeedUp")
            .Then(OpenKitchen, NextMove::BubbleName())
            .Do([=] {
                // An egg that is cooked by now needs no hurrying, so the step is not reported.
                if (!isCooked())
                    SendEvent("Recipe_production", TutorialType::Basic);
            })
            .Then(SpeedUpFactory, "Tutorial_production_4", isCooked);
        Part("Finish")
            .Then(OpenKitchen, NextMove::BubbleName())
            .Then(TakeProduct, "Tutorial_production_5", HasEgg)
            .Do([] { SendEvent("Tutorial_BoiledEgg", TutorialType::Basic); });
    }

    static bool HasEgg() { return InventoryManager::instance->Count(Kitchen::ProductId) > 0; }
};
LESSON(TutorialSequenceFirstProduction)

}  // namespace game
