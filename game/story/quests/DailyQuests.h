#pragma once

#include "game/player/state/Records.h"

namespace cfg {
struct DailyQuest;
}

namespace game {

class DailyQuestItem;
struct GameQuestsState;

/// The quest of the day. A new one comes each day, of those that suit the player's level, and takes the place of the
/// last.
class DailyQuests : public Object {
public:
    explicit DailyQuests(GameQuestsState& state);

    /// Also one that is over. Null before the first.
    DailyQuestItem* DailyQuest() const { return _quest.Get(); }
    /// There is one, and it is not over.
    bool HasDailyQuest() const;
    /// It is unseen or completed, or a goal's reward waits.
    bool HasDailyQuestNews() const;

    /// For the loader: the goals of the quest in the save count from now on.
    void EnableOnLoad();
    /// Gives a new quest if its time has come.
    void DailyQuestCheck();
    /// A new one now, or none where none suits the player's level.
    void ResetDailyQuest();

    /// When a new day begins, in seconds after midnight, UTC.
    void SetDailyQuestResetTime(int64_t seconds) { _resetTime = seconds; }
    /// When the present day began, in seconds since 1970.
    int64_t GetLastRefreshTime() const;
    int64_t GetNextRefreshTime() const { return GetLastRefreshTime() + DaySeconds; }

private:
    static constexpr int64_t DaySeconds = 86400;

    bool TryStartNewDaily();
    /// False where its goals cannot be built.
    bool TryActivate(const cfg::DailyQuest& document);
    void TryStartDailyTutorial(bool hadPrevious) const;

    GameQuestsState& _state;
    Own<DailyQuestItem> _quest;
    /// The ids of quests whose goals cannot be built.
    IdSet _broken;
    int64_t _resetTime = 0;
    /// False once a search has found nothing for the player's level.
    bool _mayFindOne = true;
};

}  // namespace game
