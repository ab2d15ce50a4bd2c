#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/farm/SceneManager.h"
#include "game/farm/orbs/UIOrbBlockerTimer.h"
#include "game/farm/views/Touches.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/Steps/OrderBoard.h"
#include "game/guidance/lessons/people/HeroSteps.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/HeroPresentation.h"
#include "game/people/jobs/BlockerView.h"
#include "game/people/jobs/FarmBlocker.h"
#include "game/player/state/SceneStates.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

/// No hero has been sent to it.
bool IsUntouched(BlockerView& view) {
    const BlockerState& state = view.Blocker().BlockerState();
    return !state.InWork && !state.Done;
}

/// Of those on the player's own land that he can tap: he may have put a building before one.
BlockerView* UntouchedBlockerNearest(Vec3 point) {
    const auto distance = [point](const BlockerView* view) {
        return glm::distance(view->GetNode()->Position(), point);
    };
    BlockerView* nearest = nullptr;
    for (BlockerView* view : SceneManager::instance->GetObjectViewsByType<BlockerView>()) {
        if (IsUntouched(*view) && !view->ReturnExpansion() && !IsHidden(view->OffsetTransform()->Position(), view) &&
            (!nearest || distance(view) < distance(nearest)))
            nearest = view;
    }
    return nearest;
}

}  // namespace

/// The first hero arrives, and clears an obstacle away.
class TutorialSequenceHeroes : public AbstractTutorialSequence {
    enum Bubble { OnBlocker, OnCard, OnButton, OnReward };

    void Initialize() override {
        const cfg::ClearTrash& settings = DB::instance->GameData.ClearTrash();
        UseSettings(settings);
        _selectedBlocker = UntouchedBlockerNearest(ToVector3(*settings.TrashPosition));
        _hero = FirstIdleHero();
        if (!_selectedBlocker || !_hero)
            return Finish();
        CloseOrderBoard();
        allowLevelup = true;
        DefaultLocks();
    }

    void CreateSequence() override {
        const auto state = [this] { return &_selectedBlocker->Blocker().BlockerState(); };
        LevelUpPart();
        Part("SelectHero")
            .Do([this] { Prepare(); })
            .Do([this] { InviteHero(); })
            .When([] { return !CharacterManager::instance->Presentation().IsAnybodyArriving(); }, [this] { Commit(); })
            .Do([this] {
                ZoomToDefault();
                // The job is over in three seconds, and the way there would take longer.
                _hero->ClearActiveCommandsQueue(true, false);
                _hero->RunTo(*_selectedBlocker->CharacterAnchor().front());
            })
            .LookAt([this] { return _selectedBlocker->OffsetTransform(); })
            .Talk(0)
            .Tap([this] { return _selectedBlocker; }, OnBlocker, HeroesMenu)
            .Then(SendHero, _hero, OnCard, OnButton, [state] { return state()->InWork || state()->Done; })
            .Then(
                WatchAndCollect, _selectedBlocker.Get(), [this] { return _selectedBlocker->TimerOrb(); }, OnReward,
                [state] { return state()->Done; })
            .Do([] { SendEvent("Hero_JobsDone", TutorialType::Extra); });
    }

    /// Until the level was celebrated the farm was the player's, who may have spent the price or found the way alone.
    void Prepare() {
        if (!_selectedBlocker || !IsUntouched(*_selectedBlocker) || !_hero->HasNoTasks())
            return Finish();
        HurryJobAt(*this, *_selectedBlocker);
        TreatTo(_selectedBlocker->Cost());
    }

    /// The level that brings the lesson also brings the hero, whose greeting ends with a tap.
    void InviteHero() {
        HeroPresentation& presentation = CharacterManager::instance->Presentation();
        Override(&presentation, presentation.IsInvited, true);
        AwaitTap();
    }

    /// From here on a restart leaves the rest to the player.
    void Commit() {
        TutorialManager::instance->CompleteSequence(Name());
        SendEvent("Tutorial_ScavengeCompleted", TutorialType::Extra);
    }

    Ref<BlockerView> _selectedBlocker;
    Ref<FarmCharacter> _hero;
};
LESSON(TutorialSequenceHeroes)

}  // namespace game
