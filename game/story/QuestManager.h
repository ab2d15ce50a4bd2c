/*
 * Gives fixed answers about quests: each question calls NotYet and then returns false or 0.
 * Callers therefore behave as if the player had no journal, no quest in it and no daily quest. The
 * two methods that open something only call NotYet. No fields are added to the base class, so the
 * order of calls makes no difference to the answers.
 */
#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Keeps the quests of the journal, and the daily one.
class QuestManager : public BaseManager<QuestManager> {
public:
    bool JournalActivated() const {
        NotYet("story: has the player got the journal");
        return false;
    }
    int JournalQuestCount() const {
        NotYet("story: how many quests are in the journal");
        return 0;
    }
    bool HasUnshownJournalQuest() const {
        NotYet("story: is a quest of the journal still unseen");
        return false;
    }
    bool HasQuestReadyToComplete() const {
        NotYet("story: does a quest wait to be shown as completed");
        return false;
    }
    bool HasDailyQuest() const {
        NotYet("story: is there a daily quest");
        return false;
    }
    bool HasDailyQuestNews() const {
        NotYet("story: is the daily quest unseen or completed, or does a goal's reward wait");
        return false;
    }
    void OpenJournal(const Object* /*quest*/) { NotYet("story: open the journal, at a quest if one is given"); }
    void OpenDailyQuest() { NotYet("story: open the daily quest"); }
};

}  // namespace game
