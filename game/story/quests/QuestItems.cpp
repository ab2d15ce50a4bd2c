#include "game/story/quests/QuestItems.h"

#include <algorithm>

#include <spdlog/spdlog.h>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/farm/shop/PseudoQuestManager.h"
#include "game/story/quests/DailyQuests.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/goals/GoalBuilder.h"

namespace game {
namespace {

template <class Item, class Saved>
Own<Item> LoadOrLog(Saved& saved) {
    try {
        return Make<Item>(saved);
    } catch (const ContentError& error) {
        spdlog::error("The quest '{}' is left out: {}", saved.Id, error.what());
        return nullptr;
    }
}

}  // namespace

Own<SequenceQuestItem> TryLoadQuest(SavedSequenceQuest& saved) {
    return LoadOrLog<SequenceQuestItem>(saved);
}

Own<DailyQuestItem> TryLoadQuest(SavedDailyQuest& saved) {
    return LoadOrLog<DailyQuestItem>(saved);
}

QuestItemBase::QuestItemBase(SavedQuest& saved) : _saved(saved) {
    for (SavedGoal& goal : saved.goals) {
        _goals.push_back(GoalBuilder::CreateGoal(goal, saved.Id));
        _goals.back()->SetParentQuest(*this);
    }
}

bool QuestItemBase::Completed() const {
    return std::ranges::all_of(_saved.goals, &SavedGoal::_completed);
}

bool QuestItemBase::HasReadyGoals() const {
    return std::ranges::any_of(_goals, [](const Own<AbstractGoal>& goal) { return goal->CanBeDoneByHand(); });
}

void QuestItemBase::EnableQuest() {
    // What is paid stays completed, whatever is sold afterwards.
    if (State() == QuestState::Finalized || _saved.RewardReceived || std::exchange(_enabled, true))
        return;
    for (const Own<AbstractGoal>& goal : _goals)
        goal->Enable();
    PseudoQuestManager::instance->UpdateTarget(Id(), true);
}

void QuestItemBase::DisableQuest() {
    for (const Own<AbstractGoal>& goal : _goals)
        goal->Disable();
    _enabled = false;
    PseudoQuestManager::instance->UpdateTarget(Id(), false);
}

void QuestItemBase::Dispose() {
    DisableQuest();
    _saved.state = QuestState::Finalized;
    EventAggregator::instance->HandleQuestEnded(this);
}

void QuestItemBase::HandleGoalCompleted(AbstractGoal& goal) {
    if (State() != QuestState::Active)
        return;
    const bool isCompleted = Completed();
    if (isCompleted) {
        _saved.state = QuestState::Completed;
        EventAggregator::instance->HandleQuestCompleted(this);
    }
    EventAggregator::instance->HandleGoalCompleted(isCompleted, this, &goal);
}

void QuestItemBase::HandleGoalReset() {
    if (State() == QuestState::Completed)
        _saved.state = QuestState::Active;
}

Own<SavedSequenceQuest> SequenceQuestItem::Begin(const cfg::Quest& quest) {
    auto saved = Make<SavedSequenceQuest>();
    saved->Id = quest.Id;
    saved->Title = quest.DescriptionTitle;
    saved->Description = quest.Description;
    saved->Type = quest.Journal ? QuestType::Journal : QuestType::HUD;
    saved->_priority = quest.Priority;
    saved->CaseNum = quest.CaseNum;
    saved->Critical = quest.Critical;
    saved->BigIcon = quest.BigIcon;
    saved->JournalIcon = quest.JournalIcon;
    saved->HintIcon = quest.HintIcon;
    saved->CutsceneAtEnd = quest.CutsceneAtEnd;
    saved->StartTutorialByComplete = quest.StartTutorialByComplete;
    if (quest.CutsceneAtStart) {
        saved->CutsceneAtStart = quest.CutsceneAtStart->Dialogue;
        saved->CutSceneAtStartType = quest.CutsceneAtStart->Type;
        saved->CanSkipCutsceneAtStart = quest.CutsceneAtStart->CanSkip;
    }
    if (quest.Target)
        saved->target = FindState::Of(*quest.Target);
    for (const auto* pile : {&quest.Reward1, &quest.Reward2, &quest.Reward3}) {
        if (*pile)
            saved->reward.push_back(ItemPileState::Create(**pile));
    }
    for (const cfg::QuestGoal& goal : quest.Goals)
        saved->goals.push_back(GoalBuilder::Begin(goal, -1));
    return saved;
}

void SequenceQuestItem::ConvertToJournal() {
    SavedSequenceQuest& saved = Saved();
    saved.Type = QuestType::Journal;
    if (saved.JournalIcon.empty())
        saved.JournalIcon = "UI/QuestAvatars/quest_journal_photo_mary";
    for (const Own<AbstractGoal>& goal : Goals()) {
        if (!goal->GetTarget())
            goal->Saved().TargetToFind = saved.target;
        if (goal->Saved().Icon.empty())
            goal->Saved().Icon = saved.HintIcon;
    }
}

Own<SavedDailyQuest> DailyQuestItem::Begin(const cfg::DailyQuest& quest, int64_t activationTime) {
    const cfg::QuestSettings& settings = DB::instance->GameData.QuestSettings();
    const auto either = [](const std::string& own, const std::string& usual) { return own.empty() ? usual : own; };

    auto saved = Make<SavedDailyQuest>();
    saved->Id = quest.Id;
    saved->Type = QuestType::Journal;
    saved->ActivationTime = activationTime;
    saved->Title = either(quest.Title, settings.DailyQuestDefaultTitle);
    saved->Description = either(quest.Description, settings.DailyQuestDefaultDescription);
    saved->CompletedTerm = either(quest.DescriptionFinished, settings.DailyQuestDefaultCompletedDescription);
    if (quest.CompleteReward)
        saved->reward = ItemPileState::Create(quest.CompleteReward->Rewards);
    for (const auto& entry : quest.Goals) {
        SavedGoal goal = GoalBuilder::Begin(*entry->Goal, static_cast<int>(saved->goals.size()));
        if (const auto& pay = entry->CustomReward ? entry->CustomReward : quest.PerGoalReward; pay && pay->Reward)
            goal.Reward = {ItemPileState::Create(*pay->Reward)};
        saved->goals.push_back(std::move(goal));
    }
    return saved;
}

bool DailyQuestItem::IsOutDated() const {
    return Saved().ActivationTime < QuestManager::instance->Daily().GetLastRefreshTime();
}

void DailyQuestItem::HandleGoalRewarded(AbstractGoal& goal) {
    EventAggregator::instance->HandleGetReward({goal.Saved().Reward->Reward}, CurrencySource::DailyQuestTask,
                                               std::to_string(goal.GoalId()));
}

}  // namespace game
