#pragma once

#include "game/player/state/Records.h"

namespace cfg {
struct DailyQuest;
}

namespace game {

class DailyQuestItem;
struct GameQuestsState;

/// Gives the quest of the day. Each day brings a new one, of those that suit the player's level, in place of the last,
/// which pays what it still owes.
class DailyQuests : public Object {
public:
    explicit DailyQuests(GameQuestsState& state);

    /// The quest of the day, which may be over. Null before the first one.
    DailyQuestItem* DailyQuest() const { return _quest.Get(); }
    /// Whether there is a quest of the day that is not over.
    bool HasDailyQuest() const;
    /// Whether the quest of the day is unseen or completed, or the reward of one of its goals waits.
    bool HasDailyQuestNews() const;

    /// Lets the goals of a loaded quest count. To be called when the farm stands.
    void EnableOnLoad();
    /// Gives a new quest if its time has come.
    void DailyQuestCheck();
    /// Gives a new quest now. If none suits the player's level, there is none afterwards.
    void ResetDailyQuest();

    /// When a new day begins, in seconds after midnight, UTC.
    void SetDailyQuestResetTime(int64_t seconds) { _resetTime = seconds; }
    /// When the present day began, in seconds since 1970.
    int64_t GetLastRefreshTime() const;
    int64_t GetNextRefreshTime() const { return GetLastRefreshTime() + DaySeconds; }

private:
    static constexpr int64_t DaySeconds = 86400;

    bool TryStartNewDaily();
    /// Begins a quest. False if its goals cannot be built.
    bool TryActivate(const cfg::DailyQuest& document);
    /// Gives what the player has earned and not collected.
    void PayWhatWaits() const;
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
