#include "game/story/quests/DailyQuests.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/economy/LevelManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

DailyQuests::DailyQuests(GameQuestsState& state) : _state(state) {
    if (const auto& time = DB::instance->GameData.QuestSettings().DailyQuestResetTime)
        _resetTime = std::chrono::floor<std::chrono::seconds>(*time).count() % DaySeconds;
    if (_state.DailyQuest)
        _quest = TryLoadQuest(*_state.DailyQuest);
    EventAggregator::instance->OnLevelUp.Add(this, [this] { _mayFindOne = true; });
}

bool DailyQuests::HasDailyQuest() const {
    return _quest && _quest->State() != QuestState::Finalized;
}

bool DailyQuests::HasDailyQuestNews() const {
    const auto hasReward = [](const Own<AbstractGoal>& goal) { return goal->HasRewardToCollect(); };
    return HasDailyQuest() &&
           (!_quest->Saved().IsShown || _quest->Completed() || std::ranges::any_of(_quest->Goals(), hasReward));
}

void DailyQuests::EnableOnLoad() {
    // The game was closed with the chest open.
    if (HasDailyQuest() && _quest->Saved().RewardReceived)
        QuestManager::instance->FinalizeQuest(*_quest);
    if (_quest)
        _quest->EnableQuest();
}

int64_t DailyQuests::GetLastRefreshTime() const {
    const std::chrono::seconds sinceTheFirst(TimeUtils::CurrentUnixTimeSeconds() - _resetTime);
    return std::chrono::floor<std::chrono::days>(sinceTheFirst).count() * DaySeconds + _resetTime;
}

void DailyQuests::DailyQuestCheck() {
    if (_quest ? _quest->IsOutDated() : _mayFindOne)
        TryStartNewDaily();
}

void DailyQuests::ResetDailyQuest() {
    if (TryStartNewDaily() || !_quest)
        return;
    _quest->DisableQuest();
    PayWhatWaits();
    _quest.Reset();
    _state.DailyQuest.Reset();
}

/// Those that suit the player's level take turns, so that each day asks for something else.
bool DailyQuests::TryStartNewDaily() {
    std::vector<const cfg::DailyQuest*> suitable;
    for (const cfg::DailyQuest& quest : DB::instance->GameData.GetDailyQuests()) {
        if (LevelManager::instance->FitsInRange(static_cast<int>(quest.Levels->Min),
                                                static_cast<int>(quest.Levels->Max)))
            suitable.push_back(&quest);
    }
    if (!suitable.empty())
        std::ranges::rotate(suitable, suitable.begin() + GetLastRefreshTime() / DaySeconds % std::ssize(suitable));
    _mayFindOne = std::ranges::any_of(suitable, [this](const cfg::DailyQuest* quest) { return TryActivate(*quest); });
    return _mayFindOne;
}

bool DailyQuests::TryActivate(const cfg::DailyQuest& document) {
    if (_broken.contains(document.Id))
        return false;
    Own<SavedDailyQuest> saved = DailyQuestItem::Begin(document, TimeUtils::CurrentUnixTimeSeconds());
    Own<DailyQuestItem> quest = TryLoadQuest(*saved);
    if (!quest) {
        _broken.insert(document.Id);
        return false;
    }
    const bool hadPrevious = DailyQuest();
    if (hadPrevious) {
        _quest->DisableQuest();
        PayWhatWaits();
    }
    _state.DailyQuest = std::move(saved);
    _quest = std::move(quest);
    QuestManager::instance->StartQuest(*_quest);
    TryStartDailyTutorial(hadPrevious);
    return true;
}

void DailyQuests::PayWhatWaits() const {
    std::vector<ItemPileState> paid;
    for (const Own<AbstractGoal>& goal : _quest->Goals()) {
        if (goal->CollectReward())
            paid.push_back(goal->Saved().Reward->Reward);
    }
    if (QuestManager::GiveQuestReward(*_quest))
        std::ranges::copy(_quest->Saved().reward, std::back_inserter(paid));
    RewardManager::instance->ShowGivenUnasked(paid);
}

/// The lesson goes with the first of all daily quests. Who has had another doesn't need it.
void DailyQuests::TryStartDailyTutorial(bool hadPrevious) const {
    if (TutorialManager::instance->SequenceIsCompleted(Lessons::Daily))
        return;
    const auto isEarlier = [own = DB::instance->GameData.GetDailyQuest(_quest->Id()).Levels->Min](const auto& quest) {
        return quest.Levels->Min < own;
    };
    if (!hadPrevious && std::ranges::none_of(DB::instance->GameData.GetDailyQuests(), isEarlier))
        TutorialManager::instance->AddToQueue(Lessons::Daily, true);
    else
        TutorialManager::instance->CompleteSequence(Lessons::Daily);
}

}  // namespace game
