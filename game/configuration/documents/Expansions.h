#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"

namespace cfg {

struct ExpansionList : Data {
    std::string Id;
    std::vector<DataReference<Expansion>> Expansions;  ///< plots that must all be unlocked
};
BOOST_DESCRIBE_STRUCT(ExpansionList, (), (Id, Expansions))
REQUIRED(ExpansionList, Id, Expansions)

/// A plot of land that can be bought.
struct Expansion : Data {
    int Id = 0;                                     ///< number of the plot, same as in the scene registry
    std::vector<ExpansionList> RequiredExpansions;  ///< alternatives: one list must be fully unlocked
    ScriptCondition Requirement;                    ///< plot can be bought
    Unread<Duration> Time;
    int CommunalCount = 0;                         ///< houses needed before the coin offer for plots shows
    std::string LockedBack;                        ///< picture name under Sprites/Expansions/ while locked
    std::string UnlockedBack;                      ///< picture name under Sprites/Expansions/ while on sale
    DataReference<SceneObject> UnlockSceneObject;  ///< object that evolves when the plot is unlocked
};
BOOST_DESCRIBE_STRUCT(Expansion, (),
                      (Id, RequiredExpansions, Requirement, Time, CommunalCount, LockedBack, UnlockedBack,
                       UnlockSceneObject))
REQUIRED(Expansion, Id, Time, CommunalCount)

struct ExpansionCostEntry : Data {
    std::string Id;
    int Count = 0;                      ///< unlocked plots from which the step applies
    std::vector<ItemPile> Cost;         ///< price of the next plot
    std::vector<ItemPile> Requirement;  ///< items to hold, not taken
};
BOOST_DESCRIBE_STRUCT(ExpansionCostEntry, (), (Id, Count, Cost, Requirement))
REQUIRED(ExpansionCostEntry, Id, Count)

struct ExpansionSettings : Data {
    std::string Id;
    std::vector<ExpansionCostEntry> CostGroups;  ///< price steps; include one with Count 0
};
BOOST_DESCRIBE_STRUCT(ExpansionSettings, (), (Id, CostGroups))
REQUIRED(ExpansionSettings, Id, CostGroups)

}  // namespace cfg
