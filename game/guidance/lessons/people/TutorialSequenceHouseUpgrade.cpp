/*
 * Teaches the player to have a hero upgrade the first house, free of charge. Initialize clears
 * whatever stands in the way, a request at the house and the builder's tasks, and only then looks
 * for an idle hero. The steps go from the house to its tooltip, from there to the heroes' menu,
 * and end when the upgrade has started. Since a level-up may come in between, the hero and the
 * house are checked once more before the player is led.
 */
#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/farm/SceneManager.h"
#include "game/farm/hints/UIOrbTooltip.h"
#include "game/farm/hints/UIPanelUpgradeBuilding.h"
#include "game/guidance/lessons/people/HeroSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/pointing/HighlightController.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/HeroTaskController.h"
#include "game/people/heroes/window/UIContextMenuHeroes.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/jobs/HouseView.h"
#include "game/player/state/SceneStates.h"

namespace game {

/// A hero extends the first house. It costs nothing while the lesson runs.
class TutorialSequenceHouseUpgrade : public AbstractTutorialSequence {
    enum Bubble { OnHouse, OnTooltip, OnRating, OnButton };
    static constexpr std::string_view Builder = "Scarlett";

    void Initialize() override {
        UseSettings(DB::instance->GameData.HouseUpgradeSequence());
        const SceneManager& farm = *SceneManager::instance;
        // Looks at all houses, not just the first: one that is being upgraded, or has been, shows
        // that the player knows how.
        const bool knowsHow = std::ranges::any_of(farm.GetObjectsByType<FarmHouse>(), [](const FarmHouse* house) {
            return house->Upgrading() || IsUpgradeLevel(house->Data());
        });
        // Null if there is no such object or if its view is not a house.
        _selectedHouse = dynamic_cast<HouseView*>(farm.GetObjectViewById(FarmHouse::FirstHouseId));
        if (knowsHow || !_selectedHouse || !CharacterManager::instance->HasHero(Builder))
            return Finish();
        // Both calls must come before `FirstIdleHero`, so that a hero whose tasks they finish can
        // be found idle.
        ClearRequest();
        FreeBuilder();
        _hero = FirstIdleHero();
        if (!_hero)
            return Postpone();
        FarmHouse& house = _selectedHouse->House();
        Override(&house, house.IsUpgradeGift, true);
        allowLevelup = true;
        DefaultLocks();
    }

    void CreateSequence() override {
        LevelUpPart();
        Part("SelectHero")
            .When(IsCameraStable, [this] { CheckOnBuilder(); })
            .Talk(0)
            .LookAt([this] { return _selectedHouse->OffsetTransform(); })
            .Do(UIOrbTooltip::ResetTooltip)
            .Tap([this] { return _selectedHouse; }, OnHouse, Tooltip)
            .Do([this] { HoldTooltip(); })
            .Tap([] { return Tooltip()->UpgradeButton(); }, OnTooltip, HeroesMenu)
            .Do([this] {
                // The menu is held open and the tooltip, which has done its work, is put away.
                KeepOpen(HeroesMenu());
                UIOrbTooltip::ResetTooltip();
            })
            .Explain([] { return HeroesMenu()->UpgradeBuildingPanel().TutorialRatingDiffHighlight; }, OnRating)
            .Then(SendHero, _hero, std::nullopt, OnButton, [this] { return _selectedHouse->House().Upgrading(); });
        // The lesson is over as soon as the upgrade is running; it doesn't wait for the house to
        // be ready.
        Part("Complete").Do([this] { Finish(); });
    }

    static Ref<UIOrbTooltip> Tooltip() { return UIOrbTooltip::Current(); }

    /// A house with a request offers no upgrade.
    void ClearRequest() {
        // Finishes the job if a hero is on it, then takes the reward, and cancels last, so that
        // work already under way still pays.
        const HeroTaskRequestState* request = _selectedHouse->TaskController().State();
        if (!request)
            return;
        if (FarmCharacter* hero = request->InWork ? CharacterManager::instance->Get(request->Hero) : nullptr) {
            // Tasks ahead of the house's are finished too, but later ones stay. If the house is
            // second of three, two rounds make the request done and the third task remains.
            // Running out of tasks also ends the loop.
            while (!request->Done && hero->SaveState->CurrentTask)
                hero->FinishTask(false);
        }
        _selectedHouse->TrySilentCollectTaskReward();
        _selectedHouse->CancelTask();
    }

    /// An upgrade cannot wait in a hero's queue.
    static void FreeBuilder() {
        FarmCharacter* builder = CharacterManager::instance->GetCharacter(Builder);
        // Unlike the loop above, this one empties the whole queue. Without a builder it does
        // nothing.
        while (builder && builder->SaveState->CurrentTask)
            builder->FinishTask(false);
    }

    /// Until the level was celebrated the farm was the player's, who may have given the hero work.
    void CheckOnBuilder() {
        FreeBuilder();
        // Only the builder was freed above. If another hero was chosen and has since been given
        // work, the lesson is put off instead of ending his task.
        if (!_hero->HasNoTasks() || _selectedHouse->House().Upgrading())
            Postpone();
    }

    // Keeps the tooltip in place while its button is pointed at. The reset on stop is for a lesson
    // that ends before the step that puts the tooltip away.
    void HoldTooltip() {
        Tooltip()->NeedHide = false;
        Tooltip()->CancelToolTipHide();
        OnStop(UIOrbTooltip::ResetTooltip);
    }

    Ref<HouseView> _selectedHouse;
    Ref<FarmCharacter> _hero;
};
LESSON(TutorialSequenceHouseUpgrade)

}  // namespace game
