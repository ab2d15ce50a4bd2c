// Not in use: no part of the saved game holds these records.
#pragma once

#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

namespace game {

struct ActionState {
    int CurrentActionIndex = 0;
    // The type is qualified because the member takes the same name, which would otherwise change
    // its meaning within the struct.
    game::TimerState TimerState;
    int UseCount = 0;
};
// Code that walks described members sees just those listed here, so a new field has to be added to
// this list as well.
BOOST_DESCRIBE_STRUCT(ActionState, (), (CurrentActionIndex, TimerState, UseCount))

struct HiringState {
    std::string GeneratedName;
    std::string GeneratedWorkerId;
    bool HiringRequest = false;
    TimerState HiringTimer;
    bool IsSearching = false;
};
BOOST_DESCRIBE_STRUCT(HiringState, (), (GeneratedName, GeneratedWorkerId, HiringRequest, HiringTimer, IsSearching))

struct ReputationState {
    int CurrentLevel = 0;
    int64_t expCount = 0;
};
BOOST_DESCRIBE_STRUCT(ReputationState, (), (CurrentLevel, expCount))

struct StarState {
    int CurrentLevel = 0;
    int64_t DustCount = 0;
};
BOOST_DESCRIBE_STRUCT(StarState, (), (CurrentLevel, DustCount))

}  // namespace game
