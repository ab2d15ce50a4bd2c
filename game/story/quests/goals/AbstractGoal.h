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
    int progressMax = 0;
    float progress = 0;  ///< from 0 to 1
    /// Only while the goal asks for things that the player can hand over now.
    std::function<void()> onGiveClick;

    int Count() const;
};

/// One thing that a quest asks for. While it is enabled it listens to the game, and tells its quest when it is done or,
/// as after a sale, undone again. GoalBuilder.cpp lists the kinds.
class AbstractGoal : public Object {
public:
    explicit AbstractGoal(SavedGoal& saved) : _saved(saved) {}

    SavedGoal& Saved() const { return _saved; }
    bool IsCompleted() const { return _saved._completed; }
    /// Where "show me" leads.
    virtual std::optional<FindState> GetTarget() const { return _saved.TargetToFind; }
    virtual QuestSubPanelPack GetGoalSubPanel() = 0;
    virtual bool CanBeDoneByHand() const { return false; }

    /// None until it is enabled.
    QuestItemBase* GetParentQuest() const { return _parentQuest; }
    std::string ParentQuestId() const;
    /// Its place among the goals of its quest.
    int GoalId() const;

    void Enable(QuestItemBase& parent);
    /// It keeps its count.
    void Disable() { _whileEnabled.Reset(); }

    /// It is done, and its own reward hasn't been collected.
    bool HasRewardToCollect() const { return IsCompleted() && _saved.Reward && !_saved.Reward->IsTaken; }
    /// Gives that reward, once. The caller lets it fly.
    bool CollectReward();

protected:
    /// The place to subscribe, with `WhileEnabled()` as the owner.
    virtual void OnEnable() = 0;
    Object* WhileEnabled() const { return _whileEnabled.Get(); }
    void CompleteGoal();
    void ResetGoal();

    SavedGoal& _saved;

private:
    Ref<QuestItemBase> _parentQuest;
    Own<Object> _whileEnabled;
};

/// A goal that is done at a count. A kind either adds up what happens, or takes stock in `UpdateProgress`.
class OutOfGoal : public AbstractGoal {
public:
    /// The parameter at `countAt` is the count; `counted` begins the message where that is no number.
    OutOfGoal(SavedGoal& saved, size_t countAt, std::string_view counted);

    float GetProgress() const;
    QuestSubPanelPack GetGoalSubPanel() override { return {_required, GetProgress()}; }

protected:
    virtual void UpdateProgress() {}
    /// Takes stock, and is done or undone by that.
    void ForceGoalCheck();
    void Advance(int steps = 1);

    /// One step for each raise.
    template <class... Args>
    void CountOn(Event<Args...>& event) {
        event.Add(WhileEnabled(), [this] { Advance(); });
    }
    /// Now, and after each raise.
    void RecountOn(auto&... events) {
        (events.Add(WhileEnabled(), [this] { ForceGoalCheck(); }), ...);
        ForceGoalCheck();
    }

    // These throw a ContentError for a parameter that is missing or doesn't read.
    const std::string& TextAt(size_t index) const;
    int NumberAt(size_t index, std::string_view counted) const;

    int& _progress;
    const int _required;
};

}  // namespace game
