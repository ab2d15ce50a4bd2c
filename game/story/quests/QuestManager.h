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
    QuestManager();
    ~QuestManager() override;
    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    DailyQuests& Daily() const { return *_daily; }
    QuestPresentation& Presentation() const { return *_presentation; }

    // The quests of the story that run, and those that have run

    /// The quests that run, in the order of their ids.
    std::vector<SequenceQuestItem*> ActiveQuests() const;
    /// Null for a quest that doesn't run.
    SequenceQuestItem* FindActive(std::string_view questId) const;
    bool IsCurrentlyInProgress(std::string_view questId) const { return FindActive(questId); }
    bool IsQuestCompleted(std::string_view questId) const;
    /// Whether a quest runs, and all its goals are done.
    bool IsQuestReadyToComplete(std::string_view questId) const;
    /// The first quest whose goals are all done. Null without any.
    SequenceQuestItem* GetQuestToFinalize() const;
    bool IsAnyQuestReadyToComplete() const { return GetQuestToFinalize(); }
    /// Whether a quest asks for something that only a contest brings.
    static bool IsOfContest(const cfg::Quest& quest);

    // Beginning

    /// Begins all quests whose conditions hold, now. By itself that happens within a few seconds.
    void CheckUnlocks();
    /// Begins a quest whatever its condition, or begins it anew; never one that is completed or unknown.
    void PopulateQuest(std::string_view id);
    /// Lets the goals of a quest count, and the quest be presented. For quests of whatever kind that have just been
    /// made.
    void StartQuest(QuestItemBase& quest);

    // Ending

    /// Puts a quest's reward into the storage. False if the quest isn't completed, or was paid before. The caller lets
    /// the reward fly.
    static bool GiveQuestReward(QuestItemBase& quest);
    /// Ends a quest of whatever kind for good, and pays it if nobody has done so.
    void FinalizeQuest(QuestItemBase& quest);
    /// Finalizes a quest that is ready, with neither window nor conversation.
    void ForcedCompletion(std::string_view questId);
    /// Takes the clean-up week's own quests away, so that they may come again. One that is done stays until its reward
    /// is taken.
    void ResetLeaderboardQuests();

    // The journal

    bool JournalActivated() const;
    /// Gives the player the journal, and moves the running quests into it.
    void ActivateJournal();
    /// The quests that the journal lists. One that asks for a contest's orders is left out until they come again.
    std::vector<SequenceQuestItem*> GetJournalQuests() const;
    /// The number of quests in the journal that the player hasn't looked at.
    int NewQuestsCount() const;

    // Only tests call this at present.

    /// Finalizes all quests that are ready, with neither windows nor conversations.
    void ForceCompleteQuests();

private:
    void LoadQuests();
    void EnableQuestsOnLoad();
    void LookForUnlocks(bool splitUpdate);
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
