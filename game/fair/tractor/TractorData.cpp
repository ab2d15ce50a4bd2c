/*
 * Finds the stage that holds from the seconds still left, and puts together what a play-on costs
 * and brings.
 */
#include "game/fair/tractor/TractorData.h"

namespace game::tractor {
namespace {

int DurationFrom(const std::vector<StateInfo>& stages, size_t first) {
    int seconds = 0;
    for (size_t index = first; index < stages.size(); ++index)
        seconds += stages[index].Duration;
    return seconds;
}

}  // namespace

int LevelInfo::GetTotalDuration() const {
    return DurationFrom(Stages, 0);
}

int LevelInfo::GetStateIndex(int current, int secondsLeft) const {
    // With stages of 30, 20 and 10 seconds, stage 1 begins once 30 seconds are left, for 20 + 10
    // remain from it on.
    const int next = current + 1;
    return next < std::ssize(Stages) && secondsLeft <= DurationFrom(Stages, next) ? next : current;
}

PlayOnInfo PlayOnData::GetPlayOnInfo(int playOnIndex) const {
    return {GetCost(playOnIndex), static_cast<int>(PlayOnRow(Timer, TimerAdd, playOnIndex)),
            static_cast<int>(PlayOnRow(AddHP, 0, playOnIndex))};
}

}  // namespace game::tractor
