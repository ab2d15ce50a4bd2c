#pragma once

#include <cstdint>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/time/TimeManager.h"

namespace game {

class ExperienceCountPanel;
struct LevelManagerState;
struct RewardObject;

/// Turns experience into levels. A level is the player's at once; its bar, window and reward follow, level by level,
/// and a reward that is still owed when the game closes comes at the next start.
class LevelManager : public BaseManager<LevelManager> {
public:
    void Initialize(PlayerState& state) override;

    int CurrentLevel() const;
    bool IsTopLevel() const;
    /// Towards the next level.
    int64_t Experience() const;
    static const cfg::Item& ExperienceItem();
    /// At the top level, more than anybody can have.
    int64_t ExperienceRequired() const;
    /// 0 at the top level.
    int MissingExperience() const;
    float ExperienceProgress() const;
    bool IsReadyToLevelUp() const { return Experience() >= ExperienceRequired(); }
    int OrdersPerLevel() const;
    /// The board's orders share the experience that the level asks for.
    float ExperiencePerOrder() const;

    bool FitsInRange(int min, int max) const { return min <= CurrentLevel() && CurrentLevel() <= max; }
    static bool IsUnlocked(int level) { return instance->CurrentLevel() >= level; }
    static bool IsUnlocked(const cfg::Recipe& recipe, int level);
    static bool IsUnlocked(const cfg::Recipe& recipe) { return IsUnlocked(recipe, instance->CurrentLevel()); }

    /// What reaching the level gives, and what is new at it.
    static RewardObject GetRewardForLevel(int level);

    /// A level was reached, and its bar has not filled yet.
    bool LevelingInProgress() const { return _levelingInProgress; }
    /// Its window waits or is open.
    bool LevelUpIsActive() const { return _levelUpIsActive; }
    /// The display's, which enters itself here. None in a scene without one.
    Ref<ExperienceCountPanel> ExperienceBar;
    void UpdateExperienceBarVisual() const;
    /// Fills the bar. Without the window, the rewards are given quietly.
    void StartLevelupAnimation(bool showWindow);
    /// For the lowest level whose reward is owed; the others follow as each window closes.
    void ShowLevelUpWindow();

private:
    void UpdateExperience(const InventoryItemsEvent& change);
    void HandleLevelUp();
    RewardObject GiveOwedReward();
    void LevelupWindowDeactivation(UIWindowBase* window);
    void HandleWindowQueueCleared();
    /// Bar and counters show what no window and no flight will bring them.
    void CatchUpWithoutWindow();

    LevelManagerState* _state = nullptr;
    bool _levelingInProgress = false;
    bool _levelUpIsActive = false;
    DelayedAction _startWithoutFlight;
};

}  // namespace game
