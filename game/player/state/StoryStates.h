#pragma once

#include "game/player/state/Records.h"

// How far the story has come.

namespace game {

struct NarrativeQueueState {
    std::string MilestoneId;
};
BOOST_DESCRIBE_STRUCT(NarrativeQueueState, (), (MilestoneId))

struct NarrativeState {
    std::deque<NarrativeQueueState> QueuedMilestones;
    std::string CurrentArc;
    int CurrentMilestone = 0;
    std::optional<int> PreviousArcOrder;
    bool FirstArcCreditsShown = false;
    bool IsActive = false;
    bool IsTitleDue = false;  ///< the present chapter's title has not been shown to its end
};
BOOST_DESCRIBE_STRUCT(NarrativeState, (),
                      (QueuedMilestones, CurrentArc, CurrentMilestone, PreviousArcOrder, FirstArcCreditsShown,
                       IsActive, IsTitleDue))

/// A small scene on the farm in which the player has to be quick.
struct QteObjectState {
    bool IsCompleted = false;
    std::string QteObjectId;
    int VariantId = 0;
};
BOOST_DESCRIBE_STRUCT(QteObjectState, (), (IsCompleted, QteObjectId, VariantId))

struct QteState {
    std::vector<QteObjectState> ObjectStates;
    std::string CurrentQtePlaying;
};
BOOST_DESCRIBE_STRUCT(QteState, (), (ObjectStates, CurrentQtePlaying))

struct BubblePoolState {
    IdMap<IdSet> UsedPoolItems;  ///< the remarks of each pool that were made already
};
BOOST_DESCRIBE_STRUCT(BubblePoolState, (), (UsedPoolItems))

}  // namespace game
