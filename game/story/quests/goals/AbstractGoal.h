#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/QuestStates.h"

namespace game {

/// What a window shows of a goal.
struct QuestSubPanelPack {
    /// The count at which the goal is done.
    int progressMax = 0;
    /// The share of that count which the player has reached, from 0 to 1.
    float progress = 0;
    /// Hands the things over. Empty unless the goal asks for things that the player has now.
    std::function<void()> onGiveClick;

    int Count() const;
};

/// One thing that a quest asks for. While a goal is enabled it listens to the game, and tells its quest when it is done
/// or, as after a sale, undone again. GoalBuilder.cpp lists the kinds of goal.
class AbstractGoal : public Object {
public:
    explicit AbstractGoal(SavedGoal& saved) : _saved(saved) {}

    SavedGoal& Saved() const { return _saved; }
    bool IsCompleted() const { return _saved._completed; }
    /// What "show me" shows the player. Empty for a goal without that button.
    virtual std::optional<FindState> GetTarget() const { return _saved.TargetToFind; }
    virtual QuestSubPanelPack GetGoalSubPanel() = 0;
    virtual bool CanBeDoneByHand() const { return false; }

    void SetParentQuest(QuestItemBase& parent);
    std::string ParentQuestId() const;
    /// The goal's place among those of its quest, from 0.
    int GoalId() const;

    void Enable();
    /// Ends the listening. The goal keeps its count.
    void Disable() { _whileEnabled.Reset(); }

    /// Whether the goal is done, and its own reward hasn't been collected. Only goals of the daily quest have one.
    bool HasRewardToCollect() const { return IsCompleted() && _saved.Reward && !_saved.Reward->IsTaken; }
    /// Puts the goal's own reward into the storage. False if there is none to collect. The caller lets the reward fly.
    bool CollectReward();

    // Nothing calls this at present.

    /// Null for a goal that stands alone.
    QuestItemBase* GetParentQuest() const { return _parentQuest; }

protected:
    /// The place to subscribe to events, with `WhileEnabled()` as the owner.
    virtual void OnEnable() = 0;
    Object* WhileEnabled() const { return _whileEnabled.Get(); }
    void CompleteGoal();
    void ResetGoal();

    SavedGoal& _saved;

private:
    Ref<QuestItemBase> _parentQuest;
    Own<Object> _whileEnabled;
};

/// A goal that is done when something has reached a count. A kind of goal either adds up what happens, or takes stock
/// in `UpdateProgress`.
class OutOfGoal : public AbstractGoal {
public:
    /// Reads the count to reach from the parameter at `countAt`. If that is no number, the message begins with
    /// `counted`.
    OutOfGoal(SavedGoal& saved, size_t countAt, std::string_view counted);

    float GetProgress() const;
    QuestSubPanelPack GetGoalSubPanel() override { return {_required, GetProgress()}; }

protected:
    virtual void UpdateProgress() {}
    /// Takes stock, and lets the goal be done or undone by that.
    void ForceGoalCheck();
    void Advance(int steps = 1);

    /// Advances by one step whenever the event is raised.
    template <class... Args>
    void CountOn(Event<Args...>& event) {
        event.Add(WhileEnabled(), [this] { Advance(); });
    }
    /// Takes stock now, and whenever one of the events is raised.
    void RecountOn(auto&... events) {
        (events.Add(WhileEnabled(), [this] { ForceGoalCheck(); }), ...);
        ForceGoalCheck();
    }

    // The parameters of the goal. One that is missing or cannot be read throws a ContentError.

    const std::string& TextAt(size_t index) const;
    int NumberAt(size_t index, std::string_view counted) const;

    int& _progress;
    const int _required;
};

}  // namespace game
