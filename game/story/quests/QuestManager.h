#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/time/Routine.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/Records.h"

namespace cfg {
struct DailyQuest;
struct Quest;
enum class QuestStartCutsceneType;
}  // namespace cfg

namespace game {

class DailyQuestItem;
class SequenceQuestItem;
struct GameQuestsState;

/// Gives the quests of the story when their conditions hold, and one daily quest a day. Whenever the screen is free it
/// presents those that are new or completed, one at a time, and it sees to it that each pays exactly once.
class QuestManager : public BaseManager<QuestManager> {
public:
    /// Without it no quest begins by itself: tests of other things have a farm on which nothing asks for attention.
    static inline bool GivesQuests = true;

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    // The story

    /// By their ids.
    std::vector<SequenceQuestItem*> ActiveQuests() const;
    /// None for a quest that doesn't run.
    SequenceQuestItem* FindActive(std::string_view questId) const;
    bool IsCurrentlyInProgress(std::string_view questId) const { return FindActive(questId); }
    bool IsQuestCompleted(std::string_view questId) const;
    /// All its goals are done, and it waits to be presented.
    bool IsQuestReadyToComplete(std::string_view questId) const;
    bool IsAnyQuestReadyToComplete() const { return GetQuestToFinalize(); }
    bool IsPresenting() const { return _presented; }
    /// A quest is being presented, or waits for that.
    bool ActiveOrAwaiting() const { return _waitForShowCompletion || _waitForShowNew || _presented; }

    /// Looks for quests that may begin; with `splitUpdate` among a few in each frame. It does so every two seconds.
    void CheckUnlocks(bool splitUpdate, bool force);
    /// Begins a quest whatever its condition, or begins it anew; never one that is completed or unknown.
    void PopulateQuest(std::string_view id);
    /// Its window and its conversations, now. Then it is finalized.
    void ShowCompletion(SequenceQuestItem& quest);
    /// Once, and only for one that is completed. False if nothing was given. The caller lets it fly.
    static bool GiveQuestReward(QuestItemBase& quest);
    /// These pay and finalize what is ready, with neither window nor conversation.
    void ForcedCompletion(std::string_view questId);
    void ForceCompleteQuests();
    /// The contests' own quests go, and may come again. One that is done stays until its reward is taken.
    void ResetLeaderboardQuests();
    /// Only a contest brings what it asks for.
    static bool IsOfContest(const cfg::Quest& quest);

    // The journal

    bool JournalActivated() const;
    /// Also moves the running quests into it.
    void ActivateJournal();
    std::vector<SequenceQuestItem*> GetJournalQuests() const;
    /// Those that the player hasn't looked at.
    int NewQuestsCount() const;
    /// At this quest, if one is given.
    void OpenJournal(const QuestItemBase* quest);

    // The daily quest

    /// Also when it is finalized.
    DailyQuestItem* DailyQuest() const { return _daily.Get(); }
    /// One that is not.
    bool HasDailyQuest() const;
    /// It is unseen or completed, or a goal's reward waits.
    bool HasDailyQuestNews() const;
    void OpenDailyQuest();
    /// Pays, and opens its chest. Then it is finalized.
    void ShowCompletion(DailyQuestItem& quest);
    /// A new one now, or none where none suits the player's level.
    void ResetDailyQuest();

    /// After midnight, UTC.
    void SetDailyQuestResetTime(int64_t seconds) { _dailyResetTime = seconds; }
    // In seconds since 1970
    int64_t GetLastRefreshTime() const;
    int64_t GetNextRefreshTime() const { return GetLastRefreshTime() + DaySeconds; }

private:
    using Then = std::function<void()>;
    static constexpr int64_t DaySeconds = 86400;

    // QuestManager.cpp
    void LoadQuests();
    void EnableQuestsOnLoad();
    void UnlockedQuestsCheck(bool splitUpdate);
    bool MayBegin(const cfg::Quest& quest) const;
    void PopulateQuest(const cfg::Quest& quest);
    void StartQuest(QuestItemBase& quest);
    void DropQuest(const std::string& id);
    void FinalizeQuest(QuestItemBase& quest);
    void CheckJournalAvailable();

    // DailyQuests.cpp
    void DailyQuestCheck();
    bool TryStartNewDaily();
    void ActivateDailyQuest(const cfg::DailyQuest& quest);
    void TryStartDailyTutorial(bool hadPrevious) const;

    // QuestPresentation.cpp
    Routine WhenScreenIsFree(int frames, Then then);
    void TryShowNewQuests();
    void TryRegisterShowNewQuest();
    SequenceQuestItem* GetQuestToShowNew(cfg::QuestStartCutsceneType kind) const;
    void TryShowStartCutScene(SequenceQuestItem& quest, Then then);
    void ShowCutScene(const std::string& name, bool canSkip, Then then);
    Routine PlayCutScene(std::string name, bool canSkip, Then then);
    SequenceQuestItem* GetQuestToFinalize() const;
    void TryShowNextCompleted();
    void ShowCompletionWindow(SequenceQuestItem& quest, Then then);
    void FinishCompletion(QuestItemBase* quest);

    GameQuestsState* _state = nullptr;
    std::vector<const cfg::Quest*> _quests;
    IdMap<Own<SequenceQuestItem>> _active;
    Own<DailyQuestItem> _daily;
    Ref<SequenceQuestItem> _presented;
    /// There while a conversation plays, and while the window of a completed quest is awaited.
    Own<Object> _cutScene, _completionWindow;
    /// The ids of those whose goals cannot be built.
    IdSet _broken;
    size_t _unlockRunner = 0;
    int64_t _dailyResetTime = 0;
    bool _isFarmLoaded = false;
    bool _hasPlayerControl = false;
    bool _unlocking = false;
    bool _waitForShowNew = false;
    bool _waitForShowCompletion = false;
    /// A level was reached since the last search for a daily quest that found none.
    bool _newLevel = true;
};

}  // namespace game
