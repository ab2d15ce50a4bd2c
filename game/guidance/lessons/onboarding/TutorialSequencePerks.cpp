/*
 * Teaches the player to put a newly hired worker into the kitchen's first place. Initialize ends
 * the lesson at once unless there is both a kitchen and a hire. The first part steers the worker
 * selection to her and lasts until she has the place, the second opens the workers' hint, and the
 * third leads out of it. Assign and CloseHint work out the next tap from whatever is open at the
 * moment.
 */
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
    // Counting starts at 2, so ChangeCook is 3 and ChooseHer is 4.
    enum Bubble { TapKitchen = 2, ChangeCook, ChooseHer };

    void Initialize() override {
        // Both are tested first because later steps use the kitchen's view, and `Hired` the
        // tutorial worker, without a check of their own.
        if (!Kitchen::View() || !TutorialManager::instance->TutorialWorker())
            return Finish();
        UseSettings(DB::instance->GameData.WorkerPerksTutorial());
        DefaultLocks();
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupShop);
        if (!IsAfterReload())
            SendEvent("Tutorial_WorkerPerks", TutorialType::Extra);
    }

    void CreateSequence() override {
        // Two nulls would compare equal and pass for an assignment, so the wait for `Hired()`
        // below has to come before this condition is used.
        const auto isAssigned = [] { return Kitchen::View()->Factory().GetWorker(0) == Hired(); };
        WorkersManager& workers = *WorkersManager::instance;
        Part("Assign")
            .When([&workers] { return workers.IsWorkerAssignmentsLoaded() && Hired(); },
                  [this, &workers] { Override(&workers, workers.OverrideSelectionWorker, Hired()); })
            .Then(OpenKitchen, TapKitchen)
            .Then(Lead, Assign, isAssigned)
            .Do([&workers] { workers.OverrideSelectionWorker = nullptr; })
            .After(1, [this] {
                // The player may have closed the window already. The completion event is sent
                // either way.
                if (UIWindowMix* window = FactoryWindow()) {
                    LetClose(window);
                    window->Close();
                }
                SendEvent("Tutorial_WorkerPerksComplete", TutorialType::Extra);
            });

        const auto isClear = [] { return !HasActiveOverlay(); };
        Part("Hint").When(isClear, [] { UIManager::instance->ActivatePopup<UIWindowWorkersHint>(); });
        Part("Finish").After(ShowHandDelay).Then(Lead, CloseHint, isClear).Talk(0);
    }

    // Nothing is remembered between calls: without a window the hand goes back to the kitchen,
    // with one to the cook's button, and with the panel open to her card. A player who closes
    // something is therefore led in again.
    static NextMove Assign() {
        UIWindowMix* window = FactoryWindow();
        if (!window)
            return NextMove::Tap(Kitchen::View(), TapKitchen);
        if (!window->WorkerPanelOpened())
            return NextMove::Tap(window->WorkerCard()->ButtonAssignWorker(), ChangeCook);
        // There may be no card to select, in which case the move carries a null target.
        const UIContextMenuWorkersListItem* card = window->GetAndSelectFirstWorker();
        return NextMove::Tap(card ? card->AssignButton() : nullptr, ChooseHer).With(HandAngle::BottomLeft);
    }

    static NextMove CloseHint() {
        const auto* hint = UIManager::instance->GetOpenPopup<UIWindowWorkersHint>();
        return NextMove::Tap(hint ? hint->GetNode()->FindDeep("_closeButton") : nullptr);
    }

    static FarmWorker* Hired() {
        return WorkersManager::instance->GetWorker(*TutorialManager::instance->TutorialWorker());
    }
};
LESSON(TutorialSequencePerks)

}  // namespace game
