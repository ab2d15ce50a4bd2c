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
    /// None for somebody who is no hero.
    const cfg::Hero* HeroData = nullptr;
    /// None until he is ready for the next level.
    Ref<UIOrbHeroLevelUp> LevelUpOrb;

    // Jobs. The caller takes their price.

    bool HasNoTasks() const;
    bool TasksQueueIsFull() const;
    /// The place of his job; none without a job, and where that place is gone.
    IHeroTarget* TryGetCurrentTask() const;

    /// Refuses before anything has started. `inFront` passes those that wait, but not the current task.
    bool AssignTask(IHeroTarget& target, bool inFront = false, bool ignoreQueueFullness = false);
    /// Both are for a hero who `HasNoTasks`.
    void AssignUpgrade(IHeroTarget& target);
    void AssignCleanEvent(IHeroTarget& target);

    /// Ends the job if its time is over, or its place is gone.
    void TryFinishTask();
    /// Ends the current task now, and goes on to the next.
    void FinishTask(bool fromSpeedUp);
    void FinishUpgrade();
    void FinishCleanEvent();
    /// Lets the current task's time run out: the next tick ends it, and those that wait move up.
    void ForceCompleteCurrentTask();

    /// After loading: he stands where he stood, and the places of his tasks show them.
    void LoadToTask();
    /// After a conversation has borrowed him.
    void ReturnToTask(bool fromCutscene);

    // Levels

    int HeroLevel() const;
    /// Above the last row, that one.
    static const cfg::HeroLevel& GetHeroLevelData(int level);
    bool IsAtTopLevel() const;
    /// From 0 to 1; 1 at the top level.
    float LevelProgress() const;
    /// Never at the top level.
    bool IsReadyToLevelUp() const;
    /// The share by which his tasks are shorter.
    float GetHeroSpeedUpCoefficient() const;
    const std::vector<cfg::ItemPile>& GetHeroNextLevelRequirement() const;

    void AddExperience(int heroExp);
    void AddNextLevelExperience();
    /// Takes the price. `CharacterManager::TryLevelHero` also offers what is missing.
    bool TryLevelUp();
    void OpenHeroLevelUpWindow();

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
