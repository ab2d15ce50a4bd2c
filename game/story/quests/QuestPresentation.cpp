// What the quest manager shows: the conversations around a quest, and its windows.

#include "engine/input/Input.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/story/conversation/ConversationManager.h"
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

/// For so many frames on end: whatever has completed a goal may be about to open something of its own.
Routine QuestManager::WhenScreenIsFree(int frames, Then then) {
    for (int free = 0; free < frames;) {
        co_await NextFrame();
        free = _cutScene || _presented || UIManager::instance->HasBlockingActivities() ? 0 : free + 1;
    }
    then();
}

void QuestManager::ShowCutScene(const std::string& name, bool canSkip, Then then) {
    if (name.empty())
        return then();
    _cutScene = Make<Object>();
    StartRoutine(this, PlayCutScene(name, canSkip, std::move(then)));
}

Routine QuestManager::PlayCutScene(std::string name, bool canSkip, Then then) {
    const auto isQuiet = [] { return !ConversationManager::instance->IsConversationActive(); };
    co_await Until(isQuiet);  // a quest's reward may have moved the story on
    ConversationManager::instance->Play(name, true, canSkip);
    if (!isQuiet()) {
        UIManager::instance->SetBlockEverything(_cutScene.Get(), true);
        co_await Until(isQuiet);
    }
    _cutScene.Reset();
    then();
}

void QuestManager::TryShowStartCutScene(SequenceQuestItem& quest, Then then) {
    if (quest.Saved().StartCutSceneShown)
        return then();
    ShowCutScene(quest.Saved().CutsceneAtStart, quest.Saved().CanSkipCutsceneAtStart, [then, quest = Ref(&quest)] {
        if (quest)
            quest->Saved().StartCutSceneShown = true;
        then();
    });
}

// New quests

SequenceQuestItem* QuestManager::GetQuestToShowNew(cfg::QuestStartCutsceneType kind) const {
    SequenceQuestItem* first = nullptr;
    for (SequenceQuestItem* quest : ActiveQuests()) {
        const SavedSequenceQuest& saved = quest->Saved();
        const bool waits = saved.CutSceneAtStartType == kind && !saved.CutsceneAtStart.empty() &&
                           !saved.StartCutSceneShown && !quest->Completed();
        if (waits && (!first || quest->Priority() < first->Priority()))
            first = quest;
    }
    return first;
}

void QuestManager::TryShowNewQuests() {
    if (_hasPlayerControl && !_waitForShowNew)
        TryRegisterShowNewQuest();
}

void QuestManager::TryRegisterShowNewQuest() {
    constexpr auto Kind = cfg::QuestStartCutsceneType::OnQuestActivate;
    _waitForShowNew = GetQuestToShowNew(Kind);
    if (!_waitForShowNew)
        return;
    const Then show = [this] {
        const Ref quest = GetQuestToShowNew(Kind);
        if (!quest)
            return TryRegisterShowNewQuest();
        TryShowStartCutScene(*quest, [this, quest] {
            if (quest && quest->Saved().Type == QuestType::Journal)
                OpenJournalWindow(quest);
            TryRegisterShowNewQuest();
        });
    };
    StartRoutine(this, WhenScreenIsFree(4, show));
}

void QuestManager::OpenJournal(const QuestItemBase* quest) {
    if (GetJournalQuests().empty())
        return SayThatThereAreNoQuests();
    const Ref untold = quest ? nullptr : GetQuestToShowNew(cfg::QuestStartCutsceneType::OnJournalOpen);
    if (!untold || _cutScene)
        return OpenJournalWindow(quest);
    TryShowStartCutScene(*untold, [untold] { OpenJournalWindow(untold); });
    if (untold)
        untold->Saved().StartCutSceneShown = true;
}

void QuestManager::OpenDailyQuest() {
    if (_daily)
        UIManager::instance->EnqueueWindow<UIWindowDaily>(PrevWindow::MainScreen);
    else
        SayThatThereAreNoQuests();
}

// Completed quests

SequenceQuestItem* QuestManager::GetQuestToFinalize() const {
    const auto found = std::ranges::find_if(_active, [](const auto& entry) { return entry.second->Completed(); });
    return found != _active.end() ? found->second.Get() : nullptr;
}

void QuestManager::TryShowNextCompleted() {
    if (!_hasPlayerControl || !GetQuestToFinalize() || std::exchange(_waitForShowCompletion, true))
        return;
    const Then show = [this] {
        _waitForShowCompletion = false;
        // Chosen only now: the player may have sold what had completed it.
        if (SequenceQuestItem* quest = GetQuestToFinalize())
            ShowCompletion(*quest);
    };
    StartRoutine(this, WhenScreenIsFree(5, show));
}

void QuestManager::ShowCompletion(SequenceQuestItem& completed) {
    if (_presented || !completed.Completed())
        return;
    const Ref quest = _presented = &completed;
    quest->DisableQuest();

    const Then end = [this, quest, conversation = quest->Saved().CutsceneAtEnd] {
        ShowCutScene(conversation, true, [this, quest] { FinishCompletion(quest); });
    };
    if (quest->Saved().RewardReceived)
        return end();
    TryShowStartCutScene(*quest, [this, quest, end] { quest ? ShowCompletionWindow(*quest, end) : end(); });
}

void QuestManager::ShowCompletionWindow(SequenceQuestItem& quest, Then then) {
    const Ref window = UIManager::instance->EnqueueWindow<UIWindowJournalComplete>(PrevWindow::MainScreen);
    if (!window)
        return then();
    window->SetContent(&quest);

    _completionWindow = Make<Object>();
    const Then goOn = [=, this] {
        _completionWindow.Reset();
        then();
    };
    window->OnDeactivated.Add(_completionWindow.Get(), goOn);
    EventAggregator::instance->OnWindowQueueCleared.Add(_completionWindow.Get(), [=] {
        if (!window || window->State() == OverlayState::Hidden)
            goOn();
    });
}

void QuestManager::ShowCompletion(DailyQuestItem& quest) {
    if (!quest.Completed() || quest.State() == QuestState::Finalized)
        return;
    if (!GiveQuestReward(quest))
        return FinishCompletion(&quest);

    UIManager::instance->DeEnqueueWindow<UIWindowDaily>();
    const Ref popup = UIManager::instance->ActivatePopup<UIPopupDailyReward>();
    if (!popup)
        return FinishCompletion(&quest);
    popup->SetContent(RewardObject(quest.Saved().reward));
    popup->OnDeactivated.AddOnce(&quest, [this, &quest] { FinishCompletion(&quest); });
}

/// Also for a quest that was dropped while it was presented.
void QuestManager::FinishCompletion(QuestItemBase* quest) {
    if (quest && quest->State() != QuestState::Finalized) {
        FinalizeQuest(*quest);
        EventAggregator::instance->HandleQuestCompleteShown(quest);
    }
    TryShowNextCompleted();
}

}  // namespace game
