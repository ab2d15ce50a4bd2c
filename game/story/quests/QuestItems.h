#pragma once

#include <vector>

#include "game/story/quests/goals/AbstractGoal.h"

namespace cfg {
struct DailyQuest;
struct Quest;
}  // namespace cfg

namespace game {

/// A quest that runs: its goals at work on its saved record. It is completed while all of them are done, and tells the
/// hub. `QuestManager` makes, presents and ends it.
class QuestItemBase : public Object {
public:
    SavedQuest& Saved() const { return _saved; }
    const std::string& Id() const { return _saved.Id; }
    QuestState State() const { return _saved.state; }
    const std::vector<Own<AbstractGoal>>& Goals() const { return _goals; }
    /// None for a quest without goals.
    AbstractGoal* FirstGoal() const { return _goals.empty() ? nullptr : _goals.front().Get(); }
    bool Completed() const;
    bool HasReadyGoals() const;
    /// The lowest comes first.
    virtual int Priority() const = 0;

    /// Its goals count between these two.
    void EnableQuest();
    void DisableQuest();
    /// Ends it for good.
    void Dispose();

    // For its goals

    void HandleGoalCompleted(AbstractGoal& goal);
    void HandleGoalReset();
    virtual void HandleGoalRewarded(AbstractGoal& /*goal*/) {}

protected:
    /// Throws a ContentError where a goal cannot be built.
    explicit QuestItemBase(SavedQuest& saved);

private:
    SavedQuest& _saved;
    std::vector<Own<AbstractGoal>> _goals;
    bool _enabled = false;
};

/// A quest of the story.
class SequenceQuestItem : public QuestItemBase {
public:
    static Own<SavedSequenceQuest> Begin(const cfg::Quest& quest);
    explicit SequenceQuestItem(SavedSequenceQuest& saved) : QuestItemBase(saved) {}

    SavedSequenceQuest& Saved() const { return static_cast<SavedSequenceQuest&>(QuestItemBase::Saved()); }
    int Priority() const override { return Saved()._priority; }
    /// With a picture, and with the quest's icon and target for goals that have none.
    void ConvertToJournal();
};

class DailyQuestItem : public QuestItemBase {
public:
    static Own<SavedDailyQuest> Begin(const cfg::DailyQuest& quest, int64_t activationTime);
    explicit DailyQuestItem(SavedDailyQuest& saved) : QuestItemBase(saved) {}

    SavedDailyQuest& Saved() const { return static_cast<SavedDailyQuest&>(QuestItemBase::Saved()); }
    int Priority() const override { return std::numeric_limits<int>::max(); }
    bool IsOutDated() const;
    void HandleGoalRewarded(AbstractGoal& goal) override;
};

/// The quest of a saved record. None, with a line in the log, where its goals cannot be built.
Own<SequenceQuestItem> TryLoadQuest(SavedSequenceQuest& saved);
Own<DailyQuestItem> TryLoadQuest(SavedDailyQuest& saved);

}  // namespace game
