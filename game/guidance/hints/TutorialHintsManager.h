#pragma once

#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/guidance/hints/TutorialHintChecker.h"

namespace game {

/// When the player has been idle for a while, lets one worker in the middle of the screen tell of work that waits.
/// Hints are not saved.
class TutorialHintsManager : public BaseManager<TutorialHintsManager> {
public:
    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    /// Whether hints are given at all: that depends on a requirement in their settings.
    static bool Available();
    /// All hints that apply now, in the order of the settings.
    std::vector<TutorialHintBase*> Hints() const;
    /// The most urgent hint that is due, and of which this worker may tell. Null without any.
    TutorialHintBase* GetHintByPriority(const FarmWorker& worker) const;

    /// Hides all hints, and lets this worker show the one with that id, or else his most urgent one. Null if he has
    /// none.
    TutorialHintBase* ShowNow(FarmWorker& worker, std::string_view id);
    /// For testers: all hints are due, and the camera counts as resting. The quiet after the last window must still
    /// pass.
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
    /// Runs since the camera has come to rest.
    TimerState _activateTimer;
    /// Runs since the last window has closed.
    TimerState _playerInactiveTimer;
    bool _isActive = false;
};

}  // namespace game
