#pragma once

#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/Records.h"

namespace cfg {
struct Quest;
}

namespace game {

class DailyQuests;
class QuestPresentation;
class SequenceQuestItem;
struct GameQuestsState;

/// Gives the quests of the story when their conditions hold, and sees to it that each quest pays exactly once. `Daily`
/// gives the quest of the day, and `Presentation` shows the quests to the player.
class QuestManager : public BaseManager<QuestManager> {
public:
    /// Without it no quest begins by itself: tests of other things have a farm on which nothing asks for attention.
    static inline bool GivesQuests = true;

    QuestManager();
    ~QuestManager() override;
    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    DailyQuests& Daily() const { return *_daily; }
    QuestPresentation& Presentation() const { return *_presentation; }

    // The quests of the story that run, and those that have run

    /// By their ids.
    std::vector<SequenceQuestItem*> ActiveQuests() const;
    /// None for a quest that doesn't run.
    SequenceQuestItem* FindActive(std::string_view questId) const;
    bool IsCurrentlyInProgress(std::string_view questId) const { return FindActive(questId); }
    bool IsQuestCompleted(std::string_view questId) const;
    /// All its goals are done, and it waits to be presented.
    bool IsQuestReadyToComplete(std::string_view questId) const;
    /// The first by its id; none while no quest is ready.
    SequenceQuestItem* GetQuestToFinalize() const;
    bool IsAnyQuestReadyToComplete() const { return GetQuestToFinalize(); }
    /// Only a contest brings what such a quest asks for.
    static bool IsOfContest(const cfg::Quest& quest);

    // Beginning

    /// Looks for quests that may begin; with `splitUpdate` among a few in each frame. It happens every two seconds, and
    /// `force` doesn't wait for the end of the last search or of a level-up.
    void CheckUnlocks(bool splitUpdate, bool force);
    /// Begins a quest whatever its condition, or begins it anew; never one that is completed or unknown.
    void PopulateQuest(std::string_view id);
    /// For a quest that has just been made, of whatever kind: its goals count, and it is presented.
    void StartQuest(QuestItemBase& quest);

    // Ending

    /// Once, and only for a quest that is completed. False if nothing was given. The caller lets it fly.
    static bool GiveQuestReward(QuestItemBase& quest);
    /// Ends a quest of whatever kind for good, and pays it if nobody has done so.
    void FinalizeQuest(QuestItemBase& quest);
    /// Finalizes a quest that is ready, with neither window nor conversation.
    void ForcedCompletion(std::string_view questId);
    /// The same for all that are ready.
    void ForceCompleteQuests();
    /// The contests' own quests go, and may come again. One that is done stays until its reward is taken.
    void ResetLeaderboardQuests();

    // The journal

    bool JournalActivated() const;
    /// Also moves the running quests into it.
    void ActivateJournal();
    std::vector<SequenceQuestItem*> GetJournalQuests() const;
    /// Quests in the journal that the player hasn't looked at.
    int NewQuestsCount() const;

private:
    void LoadQuests();
    void EnableQuestsOnLoad();
    void UnlockedQuestsCheck(bool splitUpdate);
    bool MayBegin(const cfg::Quest& quest) const;
    void PopulateQuest(const cfg::Quest& quest);
    void DropQuest(const std::string& id);
    void CheckJournalAvailable();

    GameQuestsState* _state = nullptr;
    Own<DailyQuests> _daily;
    Own<QuestPresentation> _presentation;
    std::vector<const cfg::Quest*> _quests;
    IdMap<Own<SequenceQuestItem>> _active;
    /// The ids of quests whose goals cannot be built.
    IdSet _broken;
    size_t _unlockRunner = 0;
    bool _unlocking = false;
    bool _isFarmLoaded = false;
};

}  // namespace game
