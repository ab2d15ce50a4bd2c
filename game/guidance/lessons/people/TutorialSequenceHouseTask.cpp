/*
 * Teaches the player to send a hero to a house that asks for help, and to collect the reward.
 * Initialize chooses the hero and then a house, making a request come early if there is none.
 * After any level-up, the first part checks the request again, prepares goods and job time, and
 * waits for the heroes' menu. The second marks the lesson as completed, sends the hero, and
 * follows the job to the reward and the closing words.
 */
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/farm/SceneManager.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/people/HeroSteps.h"
#include "game/interface/UIManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/HeroTaskController.h"
#include "game/people/heroes/HeroTaskManager.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/jobs/HouseView.h"
#include "game/people/orbs/HeroOrbs.h"
#include "game/player/state/SceneStates.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

/// Whether the house has a request that waits for a hero, and for any.
bool HasPlainRequest(const HouseView& house) {
    // A house without a request gives null, which counts as no.
    const HeroTaskRequestState* request = house.TaskController().State();
    return request && !request->InWork && !request->Done &&
           !DB::instance->GameData.GetHeroSpecializationBySpecialization(request->Specialization).IsSpecial;
}

/// Where none has such a request, one asks before its time, if it can.
HouseView* HouseInNeed() {
    const std::vector<HouseView*> houses = SceneManager::instance->GetObjectViewsByType<HouseView>();
    // The first pass takes requests that exist or are due, and leaves the timers alone. Only if it
    // finds none does the second pass hurry houses, one by one, and it stops at the first success:
    // if the second of three houses then asks, the third keeps its timer.
    for (const bool isHurried : {false, true}) {
        for (HouseView* house : houses) {
            // Setting the elapsed time to the full generation time makes the request due at once.
            // A house that has a request already is not hurried.
            if (isHurried && !house->TaskState().TaskRequest)
                house->TaskState().TaskGenerationTimer.SetElapsedSeconds(HeroTaskManager::GetTaskGenerationTime());
            // Has to run before the test below, since it is what turns a timer that has run out
            // into a request.
            house->House().CheckTaskGeneration();
            if (HasPlainRequest(*house))
                return house;
        }
    }
    return nullptr;
}

}  // namespace

/// A hero answers the request of a house.
class TutorialSequenceHouseTask : public AbstractTutorialSequence {
    enum Bubble { OnHouse, OnCard, OnButton, OnReward };
    static constexpr float SecondsOfThanks = 2;

    void Initialize() override {
        const cfg::TutorialHouseTask& settings = DB::instance->GameData.TutorialHouseTask();
        UseSettings(settings);
        if (!settings.Enabled)
            return Finish();
        CharacterManager& characters = *CharacterManager::instance;
        // The helper from the settings is preferred even when busy; otherwise the first idle hero
        // is taken, which may be none.
        _hero = characters.HasHero(settings.Helper.Id) ? characters.GetCharacter(settings.Helper.Id) : FirstIdleHero();
        // No task can pass an upgrade or a clean-up.
        if (_hero && (_hero->HasNoTasks() || _hero->SaveState->CurrentTask))
            _houseView = HouseInNeed();
        // This also covers the case of no suitable hero, as a house is then not even looked for.
        if (!_houseView)
            return Postpone();
        allowLevelup = true;
        DefaultLocks();
    }

    void CreateSequence() override {
        // Asks the controller on each call instead of keeping the pointer, so the steps see the
        // current state.
        const auto request = [this] { return _houseView->TaskController().State(); };
        LevelUpPart();
        // The checks and gifts come first, then the camera: pointing waits until it is stable and
        // the request's orb exists.
        Part("OpenTask")
            .Do([this] { Prepare(); })
            .LookAt([this] { return _houseView->OffsetTransform(); })
            .Do(ZoomToDefault)
            .Until(IsCameraStable)
            .Talk(0)
            .When([this] { return _houseView->NewTaskOrb; }, [this] { PointAtRequest(); })
            .When(HeroesMenu, [this] { StopPointing(); });
        Part("SelectHero")
            .Do([this] { Commit(); })
            .Then(SendHero, _hero, OnCard, OnButton, [request] { return request()->InWork; })
            .Do([this] { EndEarlierJob(); })
            .Then(
                WatchAndCollect, _houseView.Get(), [this] { return _houseView->TimerOrb.Get(); }, OnReward,
                [request] { return request()->Done; })
            .After(SecondsOfThanks)
            .When([] { return !IsAnybodyThanking(); }, [this] { UiUnlocks(); })
            .Until([] { return !IsLevelUpActive(); })
            .Talk(1);
    }

    /// Until the level was celebrated the farm was the player's, who may have spent the goods or answered the request.
    void Prepare() {
        // The house was chosen before the level-up part, so the choice may be out of date by now.
        if (!HasPlainRequest(*_houseView))
            return Postpone();
        CharacterManager& characters = *CharacterManager::instance;
        Override(&characters, characters.TutorialTasks, true);
        HurryJobAt(*this, *_houseView);
        TreatTo(_houseView->Cost());
        UIManager::instance->DeactivateAllTop(true);
        SendEvent("Tutorial_HouseTask", TutorialType::Extra);
    }

    void PointAtRequest() {
        PointAtMarker(*this, *_houseView->NewTaskOrb, OnHouse);
        // The house is a target as well as its orb, so a tap on either is accepted.
        AddClickTargets({_houseView});
    }

    /// From here on a restart leaves the rest to the player.
    void Commit() {
        TutorialManager::instance->CompleteSequence(Name());
        SendEvent("Tutorial_HeroTaskComplete", TutorialType::Extra);
        // In an unbroken run the menu is open from the part before. Otherwise the goods are
        // supplied again and this click stands in for the player's tap on the house.
        if (HeroesMenu())
            return;
        TreatTo(_houseView->Cost());
        _houseView->Click();
    }

    // Initialize accepts a hero who is still at a task, so the house may have to wait behind it.
    // Completing that task lets him turn to the house now; if the house is his current task
    // already, nothing is cut short.
    void EndEarlierJob() {
        if (_hero->TryGetCurrentTask() != _houseView.Get())
            _hero->ForceCompleteCurrentTask();
    }

    Ref<HouseView> _houseView;
    Ref<FarmCharacter> _hero;
};
LESSON(TutorialSequenceHouseTask)

}  // namespace game
