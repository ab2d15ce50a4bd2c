#pragma once

#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/guidance/hints/TutorialHintChecker.h"

namespace game {

/// When the player has been idle for a while, lets one worker in the middle of the screen tell him of work that waits.
/// Nothing of it is saved.
class TutorialHintsManager : public BaseManager<TutorialHintsManager> {
public:
    /// Without it, a hint shows only where a lesson asks for one.
    static inline bool GivesHints = true;

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    /// Whether the settings' requirement holds now.
    static bool Available();
    /// In the order of the settings.
    std::vector<TutorialHintBase*> Hints() const;
    /// The most urgent that is due and his to tell, or none.
    TutorialHintBase* GetHintByPriority(const FarmWorker& worker) const;

    /// In place of all that show, he shows the hint of that id at once, or else his most urgent. None if he has none.
    TutorialHintBase* ShowNow(FarmWorker& worker, std::string_view id);
    /// All are due, and the camera counts as resting. The quiet after the last window must still pass.
    void CompleteHintsTimer();
    void DisableHints();

private:
    void TryChangeState();
    void Activate();
    void Deactivate();
    void UpdateHints();
    void TryActivateHint();
    void HandleWorkerFree(const FarmWorker* worker);
    void HintCompleted(TutorialHintBase* hint);

    std::vector<TutorialHintChecker> _checkers;
    /// Since the camera has come to rest, and since the last window has closed.
    TimerState _activateTimer, _playerInactiveTimer;
    bool _isActive = false;
};

}  // namespace game
