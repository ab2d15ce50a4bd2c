#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "game/developer/balance/Progression.h"

namespace game {

/// What comes when to a player with four visits a day: levels with all that they bring, errands, scenes and letters. It
/// is an estimate from the documents alone, at the pace of the scripted farmer. What comes every week anyway is left
/// out, as contests and the fair are.
class Calendar {
public:
    static constexpr int VisitsADay = 4;

    struct Entry {
        int Visit = 0;  ///< 0 is the one that reaches level 5; all before it is played in one sitting
        int Level = 0;
        std::string News;
    };

    Calendar(const DB& configuration, const Progression& progression);

    /// In the order in which they come, up to the top level.
    const std::vector<Entry>& Entries() const { return _entries; }

private:
    /// An errand that was begun, or a letter that was sent.
    struct Running {
        int Due = 0;  ///< the first visit that may end it
        bool IsDone = false;
    };

    bool IsFirstSitting() const;
    void Enter(std::string news);

    void DeliverOrders();
    /// Whether anything has moved: what ends may begin something else.
    bool MoveStory();
    bool PlayScenes();
    void ReceiveLetters();

    int VisitsFor(const cfg::QuestGoal& goal) const;
    bool HasEnded(const cfg::Quest& quest, const Running& errand) const;
    bool IsChapterOver(const std::string& id) const;
    int PriceOf(const std::string& building, int copies) const;

    const GameData& _data;
    const Progression& _progression;
    ImaginedFarm _farm;
    int _level = 1, _visit = 0;
    int _orders = 0;  ///< those delivered on this level
    int _storyPoints = 0;
    std::map<const cfg::Quest*, Running> _errands;
    std::set<const cfg::NarrativeMilestone*> _scenes;
    std::map<const cfg::UserProgressMessage*, Running> _letters;
    std::vector<Entry> _entries;
};

}  // namespace game
