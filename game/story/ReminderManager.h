#pragma once

#include <map>

#include "engine/time/Clock.h"
#include "game/core/BaseManager.h"

namespace engine {
class Node;
}

namespace game {

class PointingHand;

/// A part of the heads-up display at which something may wait for the player.
class IReminderTarget {
public:
    virtual bool NeedShowArrow() const = 0;
    /// The lowest is asked first.
    virtual int Priority() const = 0;
    virtual Node* PointerTarget() const = 0;
    /// In seconds.
    virtual float ShowTime() const = 0;
    virtual void HandleShown() = 0;

protected:
    ~IReminderTarget() = default;
};

/// At quiet moments, lets a hand point for some seconds at the first target that wants it. Any activity takes it away.
class ReminderManager : public BaseManager<ReminderManager> {
public:
    void PostInitialize() override;

    /// Of two with one priority, the earlier is asked first.
    void AddReminderTarget(Ref<IReminderTarget> target);
    /// The player has acted on it. None takes the hand off whichever target.
    void CancelPointer(const IReminderTarget* target);

private:
    void TryShowArrow(float delay);
    void ShowArrow(Ref<IReminderTarget> target);
    void HidePointer();

    std::multimap<int, Ref<IReminderTarget>> _targets;
    Ref<IReminderTarget> _currentTarget;
    Ref<PointingHand> _hand;
    /// Owns the next look, or the wait for the next hand.
    Own<Object> _delayedShowArrow;
    PendingCall _delayedHideArrow;
};

}  // namespace game
