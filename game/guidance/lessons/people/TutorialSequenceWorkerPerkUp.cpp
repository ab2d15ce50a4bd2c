#include "game/configuration/DB.h"
#include "game/fair/FairManager.h"
#include "game/fair/windows/UIWindowFair.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/Steps/Lead.h"
#include "game/guidance/lessons/people/HeroSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/people/window/AccountCards.h"
#include "game/people/window/UIWindowWorkers.h"
#include "game/people/window/UIWorkerAccountingView.h"
#include "game/people/window/UIWorkerUpgrade.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

/// Of those who may be trained at all.
const FarmWorker* LeastSkilledWorker() {
    const FarmWorker* least = nullptr;
    for (const FarmWorker* worker : WorkersManager::instance->GetTotalWorkers()) {
        if (!worker->Training().IsMaxSkillLevel() && worker->Training().RequirementCheck() &&
            (!least || worker->Skills().front().Level < least->Skills().front().Level))
            least = worker;
    }
    return least;
}

}  // namespace

/// After a game at the fair: what its tokens are for, and how a worker is trained. It begins with that game, and locks
/// nothing until the game is over.
class TutorialSequenceWorkerPerkUp : public AbstractTutorialSequence {
    enum Bubble { OnTokens, OnWorkers, OnCard, OnButton, Afterwards };
    static constexpr float SecondsOfOpening = 0.5f, SecondsOfTraining = 5;

    void Initialize() override {
        UseSettings(DB::instance->GameData.PerkLevelingTutorial());
        UiUnlocks();
        if (!LeastSkilledWorker() || IsPartCompleted("Assign"))
            Finish();
    }

    void CreateSequence() override {
        Part("WaitMinigame")
            .When([] { return !FairManager::instance->IsPlaying() && (Booth() || !HasBlockingActivities()); },
                  [this] { ReturnToBooth(); })
            .When(Booth, [this] { KeepOpen(Booth()); })
            .After(SecondsOfOpening)
            .Explain([] { return Booth()->TokenBack(); }, OnTokens)
            .Tap([] { return Booth()->ButtonClose(); }, {}, [] { return !Booth(); });

        LessonScript assign = Part("Assign");
        assign.Do([this] { UiUnlocks(); })
            .When([] { return !HasBlockingActivities(); }, [this] { PayForTraining(); })
            .Then(
                Lead, [] { return NextMove::TapFromCenter(UIManager::instance->HUD->ButtonWorkers(), OnWorkers); },
                Workers)
            .Do([this] { HoldList(); });
        const int choosing = assign.NextStep();
        assign.After(SecondsOfOpening, [this] { _card = Page().GetWorkerToLevel().Card; })
            .Tap([this] { return _card; }, OnCard, OffersTraining)
            .Tap([] { return Page().LevelButton(); }, OnButton, [] { return Training() || !OffersTraining(); })
            .Do([this, choosing] {
                // The mouse's wheel can still scroll the list, which hides the card's buttons.
                if (!Training())
                    return FallbackSequencePart(choosing);
                KeepOpen(Training());
            })
            .Tap([] { return Training()->Confirm(); }, OnButton, [] { return Training()->HasTrained(); });

        Part("Complete")
            .After(SecondsOfTraining)
            .Tap([] { return Training()->CloseButton(); }, Afterwards, [] { return !Training(); })
            .Do([] { CompleteTutorial(); });
    }

    static Ref<UIWindowFair> Booth() { return UIManager::instance->GetTop<UIWindowFair>(); }
    static Ref<UIWindowWorkers> Workers() { return UIManager::instance->GetTop<UIWindowWorkers>(); }
    static Ref<UIWorkerUpgrade> Training() { return UIManager::instance->GetOpenPopup<UIWorkerUpgrade>(); }
    static UIWorkerAccountingView& Page() { return Workers()->AccountingPage(); }
    static bool OffersTraining() { return Page().IsCardOpen(); }

    /// After a restart no game has opened it.
    void ReturnToBooth() {
        DefaultLocks();
        FairManager& fair = *FairManager::instance;
        if (!Booth() &&
            !(fair.IsGameActivated(fair.CurrentGameId()) && fair.TryGoToGame(fair.CurrentGameId()) == FairResult::Done))
            CompleteSequencePart("WaitMinigame");
    }

    void PayForTraining() {
        const FarmWorker* worker = LeastSkilledWorker();
        if (!worker)
            return Finish();
        TreatTo(worker->Training().GetUpgradeCost());
        DefaultLocks();
    }

    void HoldList() {
        const Ref window = Workers();
        window->OpenTab(WorkersTabs::ActiveWorkers);
        KeepOpen(window);
        const auto hold = [window](bool isHeld) {
            if (!window)
                return;
            window->AccountingPage().SetScrollEnabled(!isHeld);
            window->ToggleTooltipMissclicks(isHeld);
        };
        hold(true);
        OnStop([hold] { hold(false); });
    }

    static void CompleteTutorial() {
        if (UIWindowWorkers* window = Workers())
            window->Close();
        SendEvent("Tutorial_WorkerPerkUpFinish", TutorialType::Extra);
        TutorialManager::instance->TutorialWorker().reset();
        WorkersManager::instance->OverrideSelectionWorker = nullptr;
    }

    Ref<UIWorkerAccountItem> _card;
};
LESSON(TutorialSequenceWorkerPerkUp)

}  // namespace game
