#include "game/economy/SpeedupManager.h"
#include "game/guidance/lessons/Steps/Factory.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/factory/UIWindowMix.h"
#include "game/production/models/FarmFactory.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

/// A factory works through a queue: two more eggs, which cook while the lessons go on.
class TutorialSequenceDoubleProduction : public AbstractTutorialSequence {
    void Initialize() override {
        if (!Kitchen::View())
            return Finish();
        DefaultLocks();
        SpeedupManager::instance->AllFree = false;
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupBase);
    }

    void CreateSequence() override {
        const auto hasTwo = [] {
            const FarmFactory& kitchen = Kitchen::View()->Factory();
            return std::ssize(kitchen.FinishedProducts()) + kitchen.Slot().TakenSlots() >= 2;
        };
        Part("SetRecipe")
            .Then(OpenKitchen, NextMove::BubbleName())
            .Then(QueueRecipe, Kitchen::RecipeId, "Tutorial_production_6", "Tutorial_production_3", hasTwo);
        // The second egg is seen to land in the queue.
        Part("Finish").After(1, [this] {
            if (UIWindowMix* window = FactoryWindow()) {
                LetClose(window);
                window->Close();
            }
            SendEvent("Tutorial_BoiledEgg2", TutorialType::Basic);
        });
    }
};
LESSON(TutorialSequenceDoubleProduction)

}  // namespace game
