#pragma once

#include <vector>

#include "game/story/quests/goals/AbstractGoal.h"

namespace cfg {
struct DailyQuest;
struct Quest;
}  // namespace cfg

namespace game {

/// A quest that runs: a saved record, and the goals that work on it. The quest is completed while all its goals are
/// done, and the hub tells when that begins. `QuestManager` makes and ends quests, and `QuestPresentation` shows them.
class QuestItemBase : public Object {
public:
    SavedQuest& Saved() const { return _saved; }
    const std::string& Id() const { return _saved.Id; }
    QuestState State() const { return _saved.state; }
    const std::vector<Own<AbstractGoal>>& Goals() const { return _goals; }
    /// Null for a quest without goals.
    AbstractGoal* FirstGoal() const { return _goals.empty() ? nullptr : _goals.front().Get(); }
    bool Completed() const;
    /// Of several quests, the one with the lowest priority comes first.
    virtual int Priority() const = 0;

    /// Lets the goals count what happens, until `DisableQuest`.
    void EnableQuest();
    void DisableQuest();
    /// Ends the quest for good. For `QuestManager`.
    void Dispose();
    /// The player has looked at the quest.
    void MarkSeen() { _saved.IsShown = true; }

    // For the quest's goals

    void HandleGoalCompleted(AbstractGoal& goal);
    void HandleGoalReset();
    virtual void HandleGoalRewarded(AbstractGoal& /*goal*/) {}

    // Nothing calls this at present.

    bool HasReadyGoals() const;

protected:
    /// Throws a ContentError if one of the goals cannot be built.
    explicit QuestItemBase(SavedQuest& saved);

private:
    SavedQuest& _saved;
    std::vector<Own<AbstractGoal>> _goals;
    bool _enabled = false;
};

/// A quest of the story. It stands in the journal, once there is one.
class SequenceQuestItem : public QuestItemBase {
public:
    static Own<SavedSequenceQuest> Begin(const cfg::Quest& quest);
    explicit SequenceQuestItem(SavedSequenceQuest& saved) : QuestItemBase(saved) {}

    SavedSequenceQuest& Saved() const { return static_cast<SavedSequenceQuest&>(QuestItemBase::Saved()); }
    int Priority() const override { return Saved()._priority; }
    /// Moves an early quest into the journal. That needs a picture of it, and an icon and a target for each goal.
    void ConvertToJournal();
};

/// The quest of a day.
class DailyQuestItem : public QuestItemBase {
public:
    static Own<SavedDailyQuest> Begin(const cfg::DailyQuest& quest, int64_t activationTime);
    explicit DailyQuestItem(SavedDailyQuest& saved) : QuestItemBase(saved) {}

    SavedDailyQuest& Saved() const { return static_cast<SavedDailyQuest&>(QuestItemBase::Saved()); }
    int Priority() const override { return std::numeric_limits<int>::max(); }
    /// Whether another day has begun since.
    bool IsOutDated() const;
    void HandleGoalRewarded(AbstractGoal& goal) override;
};

/// Makes the quest of a saved record. Null, with a line in the log, if its goals cannot be built.
Own<SequenceQuestItem> TryLoadQuest(SavedSequenceQuest& saved);
Own<DailyQuestItem> TryLoadQuest(SavedDailyQuest& saved);

}  // namespace game
