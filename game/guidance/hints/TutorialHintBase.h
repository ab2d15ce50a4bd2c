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

/// Some work that waits for the player, and of which a worker may tell him. It lives as long as the work waits.
class TutorialHintBase : public Object {
public:
    /// Only the worker of `building` tells of it; without one, anybody does. With `forceTimer` it is due at once.
    TutorialHintBase(const cfg::TutorialHint& data, std::string target, ProductionObjectBase* building,
                     bool forceTimer);
    ~TutorialHintBase() override;

    const cfg::TutorialHint& Data;
    /// What the finder is asked when the player accepts it.
    const FindStateHint Selector;

    bool IsActive() const { return _currentState == TutorialHintState::Active; }
    /// It is due, not shown yet, and his to tell.
    bool IsAvailableTo(const FarmWorker& worker) const;
    /// Who shows it or would have to; none while that may be anybody.
    FarmWorker* GetWorker() const;

    /// The worker shows it, in an orb over him.
    void Activate(FarmWorker& worker);
    /// None before it was first shown.
    TutorialHintOrb* Orb() const;
    bool IsShown() const;
    /// Its orb goes, and it waits its delay again.
    void Disable();
    /// Ends the find, if that is this hint's.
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
