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
    /// Of several targets, the one with the lowest priority is asked first.
    virtual int Priority() const = 0;
    virtual Node* PointerTarget() const = 0;
    /// How long the hand points, in seconds.
    virtual float ShowTime() const = 0;
    /// The hand has begun to point.
    virtual void HandleShown() = 0;

protected:
    ~IReminderTarget() = default;
};

/// At quiet moments, lets a hand point for some seconds at the first target that wants it. Any activity takes it away.
class ReminderManager : public BaseManager<ReminderManager> {
public:
    void PostInitialize() override;

    /// Of two targets with the same priority, the one that was added first is asked first.
    void AddReminderTarget(Ref<IReminderTarget> target);
    /// Takes the hand away if it points at this target, because the player has acted on it. Without a target, it takes
    /// the hand away from whatever it points at.
    void CancelPointer(const IReminderTarget* target);

private:
    void TryShowArrow(float delay);
    void ShowArrow(Ref<IReminderTarget> target);
    void HidePointer();

    std::multimap<int, Ref<IReminderTarget>> _targets;
    Ref<IReminderTarget> _currentTarget;
    Ref<PointingHand> _hand;
    /// Owns the wait for the next hand. A new wait replaces it, and so ends the earlier one.
    Own<Object> _delayedShowArrow;
    PendingCall _delayedHideArrow;
};

}  // namespace game
