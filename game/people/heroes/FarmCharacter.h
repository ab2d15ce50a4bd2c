#pragma once

#include <vector>

#include "engine/input/Pointer.h"
#include "game/configuration/Catalogue.h"
#include "game/people/heroes/WalkingCharacter.h"

namespace game {

class IHeroTarget;
class UIOrbHeroLevelUp;
struct HeroTaskState;

/// A hero on the farm, or a person of the story. A hero is free, or works through a queue of timed tasks, or has one
/// job whose time its place keeps: an upgrade or a clean-up. All of that is in his `SaveState`.
class FarmCharacter : public WalkingCharacter, public ClickHandler {
public:
    /// The hero's document. Null for a person of the story.
    const cfg::Hero* HeroData = nullptr;
    /// The orb over his head. Null until he is ready for the next level.
    Ref<UIOrbHeroLevelUp> LevelUpOrb;

    // Jobs. `CharacterManager::TryBeginJob` takes their price and assigns them.

    bool HasNoTasks() const;
    bool TasksQueueIsFull() const;
    /// Whether another task would be taken now. With `ignoreQueueFullness`, a full queue has room for one more.
    bool CanTakeTask(bool ignoreQueueFullness) const;
    /// The seconds that he takes for a job at that place for which one without any bonus takes `usualTime`.
    float JobTime(int placeId, float usualTime) const;
    /// The place of his job. Null without a job, and where that place is gone.
    IHeroTarget* TryGetCurrentTask() const;

    /// Begins a task, or lets it wait: last in the queue, or first with `inFront`. False, with nothing begun, where the
    /// hero can't take it.
    bool AssignTask(IHeroTarget& target, bool inFront = false, bool ignoreQueueFullness = false);
    /// Sends a hero who has no tasks to extend a house.
    void AssignUpgrade(IHeroTarget& target);
    /// Sends a hero who has no tasks to a thing of the clean-up event.
    void AssignCleanEvent(IHeroTarget& target);

    /// Ends the job if its time is over, or its place is gone.
    void TryFinishTask();
    /// Ends the current task now, and goes on to the next.
    void FinishTask(bool fromSpeedUp);
    void FinishUpgrade();
    void FinishCleanEvent();
    /// Lets the current task's time run out: the next tick ends it, and those that wait move up.
    void ForceCompleteCurrentTask();

    /// Takes up his job after loading: he stands where he stood, and the places of his tasks show them.
    void LoadToTask();
    /// Takes up his job after a conversation has borrowed him.
    void ReturnToTask(bool fromCutscene);

    // Levels

    int HeroLevel() const;
    /// The settings of a level. For one above the last, those of the last.
    static const cfg::HeroLevel& GetHeroLevelData(int level);
    bool IsAtTopLevel() const;
    /// The share of the next level's experience that he has. 1 at the top level.
    float LevelProgress() const;
    /// Whether he has the experience for the next level. Never at the top level.
    bool IsReadyToLevelUp() const;
    /// The share by which his tasks are shorter.
    float GetHeroSpeedUpCoefficient() const;
    const std::vector<cfg::ItemPile>& GetHeroNextLevelRequirement() const;

    void AddExperience(int heroExp);
    /// Takes the price of the next level, and raises him to it.
    bool TryLevelUp();
    void OpenHeroLevelUpWindow();

    // Only tests call this at present.

    void AddNextLevelExperience();

private:
    void Started() override;
    void Update(float deltaTime) override;
    void Disabled() override;
    void OnPointerClick(const PointerEvent& event) override;

    void ReportTask(const IHeroTarget& target, bool fromSpeedUp, float secondsWorked) const;
    void GoOnWithNextTask();
    void GoHome();
    void ComeOutside();
    void CheckLevelUp();
    void CreateOrb();
    void RemoveOrb();

    BOOST_DESCRIBE_CLASS(FarmCharacter, (WalkingCharacter), (), (), ())
};

}  // namespace game
