/*
 * Plays what quests show the player, in turn: a start conversation, then a window, and for a
 * completed quest a closing conversation before it is finalized. New and completed quests each
 * have a chain that waits for a free screen, picks a quest, shows it through callbacks, and looks
 * for the next. Both chains treat `_cutScene` and `_presented` as signs that the screen is taken,
 * and each has a flag that keeps a second wait from starting. A quest may be dropped during a
 * wait, so callbacks hold it as a `Ref` and test it again.
 */
#include "game/story/quests/QuestPresentation.h"

#include "engine/input/Input.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/story/quests/DailyQuests.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/windows/UIWindowDaily.h"
#include "game/story/quests/windows/UIWindowJournal.h"
#include "game/story/quests/windows/UIWindowJournalComplete.h"

namespace game {
namespace {

void SayThatThereAreNoQuests() {
    UIHelper::ShowBubbleInfoUi(Input::PointerPosition(), "Menu_not_enough_journal_quests_message", {},
                               BubbleTextAlign::Left);
}

void OpenJournalWindow(const QuestItemBase* quest) {
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowJournal>(PrevWindow::MainScreen))
        window->SetTargetQuest(quest);
}

}  // namespace

QuestPresentation::QuestPresentation() {
    EventAggregator& hub = *EventAggregator::instance;
    // Calls made before this moment return without effect, so both kinds are looked for here to
    // catch up on what began or was completed earlier.
    hub.OnPlayerControlReceived.AddOnce(this, [this] {
        _hasPlayerControl = true;
        TryShowNextCompleted();
        TryShowNewQuests();
    });
    hub.OnQuestCompleted.Add(this, &QuestPresentation::TryShowNextCompleted);
}

bool QuestPresentation::IsPresenting(std::string_view questId) const {
    return _presented && _presented->Id() == questId;
}

/// Waits until the screen has been free for `frames` on end: whatever has completed a goal may be about to open
/// something of its own, and the chapter's bar would cover a window's title.
Routine QuestPresentation::WhenScreenIsFree(int frames, Then then) {
    // One taken frame starts the count again. With `frames` at 4 and only the third frame taken,
    // `free` runs 1, 2, 0, 1, 2, 3, 4, and `then` is called in the seventh frame.
    for (int free = 0; free < frames;) {
        co_await NextFrame();
        const bool isTaken = _cutScene || _presented || NarrativeManager::instance->IsBarShown ||
                             UIManager::instance->HasBlockingActivities();
        free = isTaken ? 0 : free + 1;
    }
    then();
}

void QuestPresentation::ShowCutScene(const std::string& name, bool canSkip, Then then) {
    if (name.empty())
        return then();
    // Set before the routine runs, so that the screen already counts as taken while an earlier
    // conversation is still being waited for.
    _cutScene = Make<Object>();
    StartRoutine(this, PlayCutScene(name, canSkip, std::move(then)));
}

// Takes its arguments by value, because the routine goes on after the caller's strings and
// callbacks are gone.
Routine QuestPresentation::PlayCutScene(std::string name, bool canSkip, Then then) {
    const auto isQuiet = [] { return !ConversationManager::instance->IsConversationActive(); };
    co_await Until(isQuiet);  // a quest's reward may have moved the story on
    ConversationManager::instance->Play(name, true, canSkip);
    // If `Play` has started nothing, there is nothing to block or wait for, and `then` follows at
    // once.
    if (!isQuiet()) {
        UIManager::instance->SetBlockEverything(_cutScene.Get(), true);
        co_await Until(isQuiet);
    }
    // Must come before `then`, which may start the next conversation and fill `_cutScene` again; a
    // later reset would drop that one.
    _cutScene.Reset();
    then();
}

void QuestPresentation::TryShowStartCutScene(SequenceQuestItem& quest, Then then) {
    if (quest.Saved().StartCutSceneShown)
        return then();
    ShowCutScene(quest.Saved().CutsceneAtStart, quest.Saved().CanSkipCutsceneAtStart, [then, quest = Ref(&quest)] {
        // Marked only after the conversation has ended, so a quest whose conversation was cut
        // short still counts as untold. An empty name also leads here, at once.
        if (quest)
            quest->Saved().StartCutSceneShown = true;
        then();
    });
}

// New quests

SequenceQuestItem* QuestPresentation::GetQuestToShowNew(cfg::QuestStartCutsceneType kind) {
    // The lowest priority number wins. Among equals the first in the list stays, since the
    // comparison is strict: of priorities 5, 2, 2 the second quest is chosen.
    SequenceQuestItem* first = nullptr;
    for (SequenceQuestItem* quest : QuestManager::instance->ActiveQuests()) {
        const SavedSequenceQuest& saved = quest->Saved();
        const bool waits = saved.CutSceneAtStartType == kind && !saved.CutsceneAtStart.empty() &&
                           !saved.StartCutSceneShown && !quest->Completed();
        if (waits && (!first || quest->Priority() < first->Priority()))
            first = quest;
    }
    return first;
}

void QuestPresentation::TryShowNewQuests() {
    if (_hasPlayerControl && !_waitForShowNew)
        TryRegisterShowNewQuest();
}

void QuestPresentation::TryRegisterShowNewQuest() {
    constexpr auto Kind = cfg::QuestStartCutsceneType::OnQuestActivate;
    // Stays true through the whole chain, not just one wait. Quests that begin meanwhile need no
    // wait of their own, as each round searches afresh; the round that finds none lowers the flag.
    _waitForShowNew = GetQuestToShowNew(Kind);
    if (!_waitForShowNew)
        return;
    const Then show = [this] {
        // Searched again after the wait, as the quest found before it may have been completed or
        // dropped since.
        const Ref quest = GetQuestToShowNew(Kind);
        if (!quest)
            return TryRegisterShowNewQuest();
        // By the end of the conversation the quest is marked as shown, so the next round finds
        // another one and the chain comes to an end.
        TryShowStartCutScene(*quest, [this, quest] {
            if (quest && quest->Saved().Type == QuestType::Journal)
                OpenJournalWindow(quest);
            TryRegisterShowNewQuest();
        });
    };
    StartRoutine(this, WhenScreenIsFree(4, show));
}

void QuestPresentation::OpenJournal(const QuestItemBase* quest) {
    if (QuestManager::instance->GetJournalQuests().empty())
        return SayThatThereAreNoQuests();
    // A player who asks for a particular quest gets the journal at once. Otherwise an untold quest
    // has its conversation first, unless one is playing already, for `_cutScene` holds only one.
    const Ref untold = quest ? nullptr : GetQuestToShowNew(cfg::QuestStartCutsceneType::OnJournalOpen);
    if (!untold || _cutScene)
        return OpenJournalWindow(quest);
    TryShowStartCutScene(*untold, [untold] { OpenJournalWindow(untold); });
}

void QuestPresentation::OpenDailyQuest() {
    if (QuestManager::instance->Daily().DailyQuest())
        UIManager::instance->EnqueueWindow<UIWindowDaily>(PrevWindow::MainScreen);
    else
        SayThatThereAreNoQuests();
}

// Completed quests

void QuestPresentation::TryShowNextCompleted() {
    // The exchange has to be the last condition: a flag raised without a wait to lower it would
    // block all later completions.
    if (!_hasPlayerControl || !QuestManager::instance->GetQuestToFinalize() ||
        std::exchange(_waitForShowCompletion, true))
        return;
    const Then show = [this] {
        // Lowered before the quest is shown, because with no window and no conversation
        // `FinishCompletion` runs within this very call, and it must be able to begin the next
        // wait.
        _waitForShowCompletion = false;
        // Chosen only now: the player may have sold what had completed it.
        if (SequenceQuestItem* quest = QuestManager::instance->GetQuestToFinalize())
            ShowCompletion(*quest);
    };
    // One frame longer than the wait for new quests. If both start together, the new quest's
    // conversation begins after 4 free frames and sets this count back to 0.
    StartRoutine(this, WhenScreenIsFree(5, show));
}

void QuestPresentation::ShowCompletion(SequenceQuestItem& completed) {
    if (_presented || !completed.Completed())
        return;
    // Nothing in this class empties `_presented` by hand. It turns null when the quest object
    // goes, and until then further completions are kept waiting.
    const Ref quest = _presented = &completed;
    quest->DisableQuest();

    // The conversation's name is copied, so that it can still be played if the quest is dropped
    // before the window closes.
    const Then end = [this, quest, conversation = quest->Saved().CutsceneAtEnd] {
        ShowCutScene(conversation, true, [this, quest] { FinishCompletion(quest); });
    };
    // A quest that was paid before skips the start conversation and the window, but still gets its
    // closing conversation and is finalized.
    if (quest->Saved().RewardReceived)
        return end();
    TryShowStartCutScene(*quest, [this, quest, end] { quest ? ShowCompletionWindow(*quest, end) : end(); });
}

void QuestPresentation::ShowCompletionWindow(SequenceQuestItem& quest, Then then) {
    const Ref window = UIManager::instance->EnqueueWindow<UIWindowJournalComplete>(PrevWindow::MainScreen);
    if (!window)
        return then();
    window->SetContent(&quest);

    // Owns both subscriptions below. `goOn` resets it, so whichever event comes first ends the
    // other one too, and `then` runs once.
    _completionWindow = Make<Object>();
    const Then goOn = [=, this] {
        _completionWindow.Reset();
        then();
    };
    window->OnDeactivated.Add(_completionWindow.Get(), goOn);
    // A second way on, for a window that is gone or hidden when the queue is cleared. A window in
    // another state is left to its own deactivation.
    EventAggregator::instance->OnWindowQueueCleared.Add(_completionWindow.Get(), [=] {
        if (!window || window->State() == OverlayState::Hidden)
            goOn();
    });
}

void QuestPresentation::ShowCompletion(DailyQuestItem& quest) {
    if (!quest.Completed() || quest.State() == QuestState::Finalized)
        return;
    QuestManager::GiveQuestReward(quest);
    UIManager::instance->DeEnqueueWindow<UIWindowDaily>();
    // Asks the saved flag and not the result of `GiveQuestReward`, so a quest that was paid
    // earlier but not finalized still shows its chest.
    const Ref popup = quest.Saved().RewardReceived ? UIManager::instance->ActivatePopup<UIPopupDailyReward>() : nullptr;
    if (!popup)
        return FinishCompletion(&quest);
    popup->SetContent(RewardObject(quest.Saved().reward));
    popup->OnDeactivated.AddOnce(&quest, [this, &quest] { FinishCompletion(&quest); });
}

/// `quest` is null if it was dropped while it was presented.
void QuestPresentation::FinishCompletion(QuestItemBase* quest) {
    if (quest && quest->State() != QuestState::Finalized) {
        QuestManager::instance->FinalizeQuest(*quest);
        EventAggregator::instance->HandleQuestCompleteShown(quest);
    }
    // Also reached with a null quest, so that one dropped quest doesn't stop those behind it.
    TryShowNextCompleted();
}

}  // namespace game
