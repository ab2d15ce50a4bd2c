/*
 * Leads the player to the first quest of the journal, and later through the window that rewards a
 * completed quest. The first part opens the journal, holds it still, and points at the card's find
 * button until the journal closes. Both parts read the open windows and the quest manager anew for
 * each move.
 */
#include "game/guidance/lessons/Steps/Journal.h"

#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/finding/FindManager.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/QuestPresentation.h"
#include "game/story/quests/windows/UIWindowJournal.h"
#include "game/story/quests/windows/UIWindowJournalComplete.h"

namespace game {

void FindFirstQuest(LessonScript& script, NextMove::BubbleName openBubble, NextMove::BubbleName findBubble,
                    StepAction onOpened) {
    AbstractTutorialSequence& lesson = script.Lesson;
    const auto journal = [] { return UIManager::instance->GetTop<UIWindowJournal>(); };
    const auto isEmpty = [] { return QuestManager::instance->GetJournalQuests().empty(); };
    const auto open = [=] { return NextMove::TapFromCenter(UIManager::instance->HUD->ButtonJournal(), openBubble); };
    const auto find = [=] {
        const UIJournalItemSlot* card = journal()->GetFirstQuest();
        if (UIButton* button = card ? card->FindButtonPosition() : nullptr)
            return NextMove::Tap(button, findBubble);
        // The player has done the quest's work on the way here.
        return NextMove::Tap(journal()->GetNode()->FindDeep("_closeButton"));
    };
    // The opening step also ends when the journal has no quests. Then there may be no window, and
    // neither the lock nor `onOpened` happens.
    const auto holdStill = [=, &lesson] {
        const Ref window = journal();
        if (!window)
            return;
        UIManager::instance->HUD->HideJournalShineVFX();
        lesson.KeepOpen(window);
        window->SetScrollLock(true);
        // The window may be gone by the time the lesson stops, hence the second check.
        lesson.OnStop([window] {
            if (window)
                window->SetScrollLock(false);
        });
        onOpened();
    };

    // Unlocks are checked first, so that a quest due by now is in the journal before it is tested
    // for being empty.
    script.Do([] { QuestManager::instance->CheckUnlocks(); })
        .Then(Lead, open, [=] { return journal() || isEmpty(); })
        .Do(holdStill)
        .After(1)  // the card uncovers itself
        .Then(Lead, find, [=] { return !journal(); })
        .Do([&lesson] { Clock::OnTick().Add(&lesson, [] { FindManager::instance->CancelPoint(); }); });
}

void TakeQuestReward(LessonScript& script) {
    const auto close = [] {
        const auto* window = UIManager::instance->GetTop<UIWindowJournalComplete>();
        return NextMove::Tap(window ? window->ButtonClose() : nullptr);
    };
    // Only the first completed quest is presented, as the loop returns there. If none is
    // completed, nothing is shown.
    script.Do([] {
        for (SequenceQuestItem* quest : QuestManager::instance->ActiveQuests()) {
            if (quest->Completed())
                return QuestManager::instance->Presentation().ShowCompletion(*quest);
        }
    });
    Lead(script, close, [] { return !QuestManager::instance->Presentation().IsPresenting(); });
}

}  // namespace game
