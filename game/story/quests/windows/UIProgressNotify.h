#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"
#include "game/story/ReminderManager.h"

namespace engine {
class Animator;
class Image;
class Text;
}  // namespace engine

namespace game {

enum class JournalNotifies { New, GoalDone };

/// Notes that pop out of a button of the heads-up display, one at a time and only while the screen is free. Of each
/// kind, one note waits at most.
class UIProgressNotify : public UIBase {
public:
    void ShowNotify(JournalNotifies type);
    void Clear();
    /// Lets the button's icon ask for attention every two seconds, or stops that.
    void StartBumbAnim(bool active);

protected:
    /// Whether a note shows or waits.
    bool HasNotes() const { return !_activeNotifies.empty(); }
    virtual void ShowNotifyAnim(JournalNotifies type);
    void Initialize() override;
    void SetContent(JournalNotifies type, std::string_view term, std::string_view picture);

private:
    void ShowTexts();
    void TryShowNextNotify();
    void HideNotes();
    void ShowBumb();

    Ref<Animator> _notifyStep, _notifyDone;
    Ref<Text> _notifyStepDesc, _notifyDoneDesc;
    Ref<Image> _notifyStepIcon, _notifyDoneIcon;

    std::map<JournalNotifies, std::string> _terms;
    std::vector<JournalNotifies> _activeNotifies;
    PendingCall _next, _bump;

    BOOST_DESCRIBE_CLASS(UIProgressNotify, (UIBase), (), (),
                         (_notifyStep, _notifyDone, _notifyStepDesc, _notifyDoneDesc, _notifyStepIcon, _notifyDoneIcon))
};

/// The notes of the daily quest's button. `New` tells of a goal that is done, and `GoalDone` of the whole quest.
class UIDailyProgressNotify : public UIProgressNotify {
    void Initialize() override;
    void HandleQuestGoalComplete(bool questCompleted, QuestItemBase* quest, AbstractGoal* goal);

    BOOST_DESCRIBE_CLASS(UIDailyProgressNotify, (UIProgressNotify), (), (), ())
};

/// The notes of the journal's button, on new quests and on goals that are done. For a beginner, a new quest also makes
/// the button shine. That is enough: it could have the reminders' hand point at it, but doesn't sign in with them.
class UIJournalProgressNotify : public UIProgressNotify, public IReminderTarget {
public:
    /// The button is to shine (true), or to stop shining.
    Event<bool> OnShine;

    bool NeedShowArrow() const override;
    int Priority() const override { return 99; }
    Node* PointerTarget() const override { return GetNode()->Parent(); }
    float ShowTime() const override { return 5; }
    void HandleShown() override { _waitForNextNew = true; }
    /// Takes the hand away until the next new quest.
    void SkipPointer();

private:
    void Initialize() override;
    void ShowNotifyAnim(JournalNotifies type) override;
    void HandleNewQuest(QuestItemBase* quest);
    void HandleQuestGoalComplete(bool questCompleted, QuestItemBase* quest, AbstractGoal* goal);
    void HandleQuestComplete();
    void HideShining();

    Ref<Text> _notifyStepTitle;
    bool _waitForNextNew = false;
    bool _shining = false;

    BOOST_DESCRIBE_CLASS(UIJournalProgressNotify, (UIProgressNotify), (), (), (_notifyStepTitle))
};

}  // namespace game
