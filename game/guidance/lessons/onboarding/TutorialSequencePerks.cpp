#include "game/configuration/DB.h"
#include "game/farm/hints/BuildingHints.h"
#include "game/guidance/lessons/Steps/Factory.h"
#include "game/interface/UIManager.h"
#include "game/people/cards/UIContextMenuWorkersListItem.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/factory/FarmMixWorker.h"
#include "game/production/factory/UIWindowMix.h"
#include "game/production/models/FarmFactory.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

/// The worker who has just been hired takes over the kitchen, where her talent counts.
class TutorialSequencePerks : public AbstractTutorialSequence {
    void Initialize() override {
        if (!Kitchen::View() || !TutorialManager::instance->TutorialWorker())
            return Finish();
        UseSettings(DB::instance->GameData.WorkerPerksTutorial());
        DefaultLocks();
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupShop);
        if (!IsAfterReload())
            SendEvent("Tutorial_WorkerPerks", TutorialType::Extra);
    }

    void CreateSequence() override {
        const auto isAssigned = [] { return Kitchen::View()->Factory().GetWorker(0) == Hired(); };
        const auto isChoosing = [=] { return isAssigned() || FactoryWindow()->WorkerPanelOpened(); };
        const auto changeButton = [] { return FactoryWindow()->WorkerCard()->ButtonAssignWorker(); };
        const auto assignButton = [] { return FactoryWindow()->GetAndSelectFirstWorker()->AssignButton(); };
        WorkersManager& workers = *WorkersManager::instance;
        Part("Assign")
            .When([&workers] { return workers.IsWorkerAssignmentsLoaded() && Hired(); },
                  [this, &workers] { Override(&workers, workers.OverrideSelectionWorker, Hired()); })
            .Then(OpenKitchen, 2)
            .Tap(changeButton, 3, isChoosing)
            .Tap(assignButton, 4, isAssigned)
            .Do([&workers] { workers.OverrideSelectionWorker = nullptr; })
            .After(1, [this] {
                LetClose(FactoryWindow());
                FactoryWindow()->Close();
                SendEvent("Tutorial_WorkerPerksComplete", TutorialType::Extra);
            });

        const auto isClear = [] { return !HasActiveOverlay(); };
        Part("Hint").When(isClear, [this] {
            UiUnlocks();
            if (const Ref hint = UIManager::instance->ActivatePopup<UIWindowWorkersHint>())
                DelayCall(2 * ShowHandDelay, [this, hint] { ShowArrow(hint->GetNode()->FindDeep("_closeButton")); });
        });
        Part("Finish").When(isClear, [this] { StopPointing(); }).Talk(0);
    }

    static FarmWorker* Hired() {
        return WorkersManager::instance->GetWorker(*TutorialManager::instance->TutorialWorker());
    }
};
LESSON(TutorialSequencePerks)

}  // namespace game
