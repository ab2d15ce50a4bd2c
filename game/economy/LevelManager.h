#pragma once

#include <cstdint>
#include <functional>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/time/TimeManager.h"

namespace cfg {
struct Hero;
}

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
    /// The experience that the player has gained since the last level.
    int64_t Experience() const;
    static const cfg::Item& ExperienceItem();
    /// The experience that the next level asks for. At the top level it is more than anybody can have.
    int64_t ExperienceRequired() const;
    /// How much experience the next level still needs. 0 at the top level.
    int MissingExperience() const;
    float ExperienceProgress() const;
    bool IsReadyToLevelUp() const { return Experience() >= ExperienceRequired(); }
    /// The experience that an order of the board is worth: all orders of a level together bring the next one.
    float ExperiencePerOrder() const;

    bool FitsInRange(int min, int max) const { return min <= CurrentLevel() && CurrentLevel() <= max; }
    static bool IsUnlocked(int level) { return instance->CurrentLevel() >= level; }
    static bool IsUnlocked(const cfg::Recipe& recipe, int level);
    static bool IsUnlocked(const cfg::Recipe& recipe) { return IsUnlocked(recipe, instance->CurrentLevel()); }

    /// What the player gets for reaching the level, and what becomes available with it.
    static RewardObject GetRewardForLevel(int level);
    /// Whether a hero arrives with the level that the player has just reached. `CharacterManager` sets it.
    static inline std::function<bool(const cfg::Hero& hero)> IsHeroArriving;

    /// True from the moment a level is reached until the experience bar has filled.
    bool LevelingInProgress() const { return _levelingInProgress; }
    /// True while the level-up window waits for its turn or is open.
    bool LevelUpIsActive() const { return _levelUpIsActive; }
    /// True from the moment a level is reached until its window has closed.
    bool IsCelebrating() const { return _levelingInProgress || _levelUpIsActive; }
    /// The display's bar of experience, which enters itself here. Null in a scene without one.
    Ref<ExperienceCountPanel> ExperienceBar;
    void UpdateExperienceBarVisual() const;
    /// Fills the experience bar, then shows the level-up window. Without the window, the rewards are given quietly.
    void StartLevelupAnimation(bool showWindow);
    /// Asks for the window of the lowest level whose reward is owed, which is given as it opens. Those of higher levels
    /// follow, each as the one before closes. Nothing happens while somebody talks or a building is in the hand: the
    /// end of that calls again.
    void ShowLevelUpWindow();

    // Nothing calls this at present.

    int OrdersPerLevel() const;

private:
    void UpdateExperience(const InventoryItemsEvent& change);
    void HandleLevelUp();
    void GiveOwedReward();
    void HandleWindowOpened(UIWindowBase* window);
    void LevelupWindowDeactivation(UIWindowBase* window);
    void HandleWindowQueueCleared();
    /// Brings the experience bar and the counters up to date when neither a window nor a flight will do so.
    void CatchUpWithoutWindow();

    LevelManagerState* _state = nullptr;
    bool _levelingInProgress = false;
    bool _levelUpIsActive = false;
    DelayedAction _startWithoutFlight;
};

}  // namespace game
