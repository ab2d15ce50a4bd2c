// The cook has an idea: two taps on his hint lead to the kitchen, and there to work.

#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/guidance/hints/TutorialHintOrb.h"
#include "game/guidance/hints/TutorialHintsManager.h"
#include "game/guidance/lessons/Steps/Factory.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FindManager.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/models/FarmFactory.h"

namespace game {

// The hint is a live object over the cook, so its part has to be played anew in each run.
// OfferHint shows it, TapOrb follows it through both taps, and FollowHint decides whether it was
// the hint for the kitchen. If so, the hint's own pointer leads on to the building, and the last
// part has the recipe queued.
class TutorialSequenceHints : public AbstractTutorialSequence {
    enum Line { TapHint, TapAgain, OpenUp, DragRecipe };

    static const cfg::HintsTutorial& Settings() { return DB::instance->GameData.HintsTutorial(); }

    void Initialize() override {
        UseSettings(Settings());
        _kitchen = Kitchen::View();
        // A recipe set in an earlier run is the goal of the lesson, so nothing is left to teach.
        if (!Settings().Enabled || !_kitchen || IsPartCompleted("SetRecipe"))
            return Finish();
        // Neither the hint nor the locked pointer outlives a restart, so this part is opened again
        // even if it was completed before.
        UnCompleteSequencePart("OpenFactory");
    }

    void CreateSequence() override {
        Part("OpenFactory")
            .When([] { return !HasBlockingActivities(); }, [this] { DefaultLocks(); })
            .LookAt([this] { return _kitchen; })
            .Do([this] { OfferHint(); })
            .Then(
                Lead, [this] { return TapOrb(); }, [this] { return !_orb || !_orb->IsVisible(); })
            .Do([this] { FollowHint(); })
            .Then(OpenKitchen, OpenUp)
            .Do([] { FindManager::instance->CancelPoint(); });
        Part("SetRecipe").Then(QueueRecipe, Kitchen::RecipeId, DragRecipe, NextMove::BubbleName(), [this] {
            return _kitchen->Building().HasWork();
        });
    }

    void OfferHint() {
        FarmWorker* cook = _kitchen->Building().GetWorker();
        // The hint is shown on the worker, so without one there is nothing to tap.
        if (!cook)
            return Finish();
        // An idle kitchen must be able to start, so missing ingredients are given. One already at
        // work gets nothing.
        if (!_kitchen->Building().HasWork())
            GiveWhatIsMissing(DB::instance->GameData.Find<cfg::Recipe>(Kitchen::RecipeId)->Content);
        const TutorialHintBase* hint = TutorialHintsManager::instance->ShowNow(*cook, Settings().Hint);
        if (!hint)
            return Finish();
        // ShowNow may come back with a different hint from the one asked for. It is still offered
        // for tapping, and FollowHint uses this flag afterwards.
        _leadsToKitchen = hint->Data.Id == Settings().Hint;
        _orb = hint->Orb();
        Override(_orb.Get(), _orb->IsPatient, true);
        UIManager::instance->SetOrbsVisibleByType("TutorialHintOrb", true);
    }

    NextMove TapOrb() const {
        // No place to tap means no pointing for now; the step asks again until there is one or the
        // orb is gone.
        if (!_orb->TapPlace())
            return {};
        const Line line = _orb->IsShowingDialogue() ? TapAgain : TapHint;
        return {.Target = _orb->TapPlace(), .Bubble = line, .Also = {_orb->GetNode()}};
    }

    /// Any other hint is the player's to follow.
    void FollowHint() {
        if (!_leadsToKitchen)
            return Finish();
        // The pointer is locked so that it stays on the way to the kitchen. The cancel on stop
        // covers a lesson that ends before the kitchen is opened.
        FindManager::instance->LockPointer();
        OnStop([] { FindManager::instance->CancelPoint(); });
        // Its arrow is enough: the lesson's own would lie on top of it.
        Clock::OnTick().Add(this, [this] {
            if (FindManager::instance->IsPointerActive())
                HideArrow();
        });
    }

    Ref<FactoryView> _kitchen;
    // Can become empty while the lesson waits; the tapping step takes that as the hint being done
    // with.
    Ref<TutorialHintOrb> _orb;
    bool _leadsToKitchen = false;
};
LESSON(TutorialSequenceHints)

}  // namespace game
