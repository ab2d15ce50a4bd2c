#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/time/Routine.h"
#include "game/Game.h"

namespace cfg {
enum class QuestStartCutsceneType;
}

namespace game {

class DailyQuestItem;
class QuestItemBase;
class SequenceQuestItem;

/// Shows quests to the player: the conversations around each, and its windows. Those that are new or completed are
/// presented by themselves, one at a time, whenever the screen is free.
class QuestPresentation : public Object {
public:
    QuestPresentation();

    // To be called when a quest has begun or may be completed. Nothing is shown before the player has control of the
    // farm.

    void TryShowNewQuests();
    void TryShowNextCompleted();

    /// Whether a completed quest of the story is being presented.
    bool IsPresenting() const { return _presented; }
    bool IsPresenting(std::string_view questId) const;

    /// Opens the window of a completed quest, between its conversations, and then finalizes the quest. It doesn't wait
    /// for a free screen.
    void ShowCompletion(SequenceQuestItem& quest);
    /// Pays the quest of the day, opens its chest, and then finalizes the quest.
    void ShowCompletion(DailyQuestItem& quest);

    /// Opens the journal, at this quest if one is given. An empty journal doesn't open; a bubble says why.
    void OpenJournal(const QuestItemBase* quest);
    void OpenDailyQuest();

    // Only tests call this at present.

    /// Whether a quest is being presented, or waits for that.
    bool ActiveOrAwaiting() const { return _waitForShowCompletion || _waitForShowNew || _presented; }

private:
    using Then = std::function<void()>;

    Routine WhenScreenIsFree(int frames, Then then);
    void TryRegisterShowNewQuest();
    static SequenceQuestItem* GetQuestToShowNew(cfg::QuestStartCutsceneType kind);
    void TryShowStartCutScene(SequenceQuestItem& quest, Then then);
    void ShowCutScene(const std::string& name, bool canSkip, Then then);
    Routine PlayCutScene(std::string name, bool canSkip, Then then);
    void ShowCompletionWindow(SequenceQuestItem& quest, Then then);
    void FinishCompletion(QuestItemBase* quest);

    Ref<SequenceQuestItem> _presented;
    /// Exists while a conversation plays.
    Own<Object> _cutScene;
    /// Exists while the window of a completed quest is awaited.
    Own<Object> _completionWindow;
    bool _hasPlayerControl = false;
    bool _waitForShowNew = false;
    bool _waitForShowCompletion = false;
};

}  // namespace game
