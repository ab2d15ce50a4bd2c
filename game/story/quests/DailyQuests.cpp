// The quest manager's calendar: which daily quest comes, and when.

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/economy/LevelManager.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

bool QuestManager::HasDailyQuest() const {
    return _daily && _daily->State() != QuestState::Finalized;
}

bool QuestManager::HasDailyQuestNews() const {
    const auto hasReward = [](const Own<AbstractGoal>& goal) { return goal->HasRewardToCollect(); };
    return HasDailyQuest() &&
           (!_daily->Saved().IsShown || _daily->Completed() || std::ranges::any_of(_daily->Goals(), hasReward));
}

int64_t QuestManager::GetLastRefreshTime() const {
    const std::chrono::seconds sinceTheFirst(TimeUtils::CurrentUnixTimeSeconds() - _dailyResetTime);
    return std::chrono::floor<std::chrono::days>(sinceTheFirst).count() * DaySeconds + _dailyResetTime;
}

void QuestManager::DailyQuestCheck() {
    if (_daily ? _daily->IsOutDated() : _newLevel)
        TryStartNewDaily();
}

/// Those that suit the player's level take turns, so that each day asks for something else.
bool QuestManager::TryStartNewDaily() {
    std::vector<const cfg::DailyQuest*> suitable;
    for (const cfg::DailyQuest& quest : DB::instance->GameData.GetDailyQuests()) {
        if (LevelManager::instance->FitsInRange(static_cast<int>(quest.Levels->Min),
                                                static_cast<int>(quest.Levels->Max)))
            suitable.push_back(&quest);
    }
    if (!suitable.empty())
        std::ranges::rotate(suitable, suitable.begin() + GetLastRefreshTime() / DaySeconds % std::ssize(suitable));
    for (const cfg::DailyQuest* quest : suitable) {
        if (_broken.contains(quest->Id))
            continue;
        ActivateDailyQuest(*quest);
        if (!_broken.contains(quest->Id))
            return true;
    }
    _newLevel = false;
    return false;
}

void QuestManager::ResetDailyQuest() {
    if (TryStartNewDaily() || !_daily)
        return;
    _daily->DisableQuest();
    _daily.Reset();
    _state->DailyQuest.Reset();
}

/// The lesson goes with the first of all daily quests. Who has had another doesn't need it.
void QuestManager::TryStartDailyTutorial(bool hadPrevious) const {
    if (TutorialManager::instance->SequenceIsCompleted(Lessons::Daily))
        return;
    const auto isEarlier = [own = DB::instance->GameData.GetDailyQuest(_daily->Id()).Levels->Min](const auto& quest) {
        return quest.Levels->Min < own;
    };
    if (!hadPrevious && std::ranges::none_of(DB::instance->GameData.GetDailyQuests(), isEarlier))
        TutorialManager::instance->AddToQueue(Lessons::Daily, true);
    else
        TutorialManager::instance->CompleteSequence(Lessons::Daily);
}

}  // namespace game
