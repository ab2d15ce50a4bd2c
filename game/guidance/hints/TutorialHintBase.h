#pragma once

#include "engine/core/Object.h"
#include "game/interface/finding/FindRequest.h"
#include "game/player/TimerState.h"

namespace cfg {
struct TutorialHint;
}

namespace game {

class FarmWorker;
class ProductionObjectBase;
class TutorialHintOrb;

enum class TutorialHintState { Inactive, Active };

/// A hint: some work waits for the player, and a worker may tell him of it. The hint exists as long as the work waits.
class TutorialHintBase : public Object {
public:
    /// Only the worker of `building` tells of the work; without a building, any worker does. With `forceTimer` the hint
    /// is due at once.
    TutorialHintBase(const cfg::TutorialHint& data, std::string target, ProductionObjectBase* building,
                     bool forceTimer);
    ~TutorialHintBase() override;

    const cfg::TutorialHint& Data;
    /// What "show me" is asked for when the player accepts the hint.
    const FindStateHint Selector;

    bool IsActive() const { return _currentState == TutorialHintState::Active; }
    /// Whether the hint is due and not shown yet, and this worker may tell of it.
    bool IsAvailableTo(const FarmWorker& worker) const;
    /// The worker who shows the hint, or who alone may do so. Null while any worker may.
    FarmWorker* GetWorker() const;

    /// Lets a worker show the hint, in an orb over him.
    void Activate(FarmWorker& worker);
    /// The orb of the hint. Null before it was first shown.
    TutorialHintOrb* Orb() const;
    bool IsShown() const;
    /// Takes the orb away. The hint is due again after its delay.
    void Disable();
    /// Takes the pointer away, if it points at the work of this hint.
    void DisableTutorialHand() const;

    void ResetTime();
    void CompleteTimer() { _timer.ForceComplete(); }

private:
    TutorialHintState _currentState = TutorialHintState::Inactive;
    TimerState _timer;
    Ref<FarmWorker> _worker;
    Ref<TutorialHintOrb> _orb;
    Ref<ProductionObjectBase> _building;
    const bool _isBound;
};

}  // namespace game
