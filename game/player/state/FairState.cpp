/*
 * Keeps the fair's scores and its change of day. The score list is filled from the configuration
 * on first use, by GetScore or RefreshTime, whichever comes first.
 */
#include "game/player/state/FairState.h"

#include <algorithm>
#include <utility>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Fair.h"
#include "game/core/time/DateUtils.h"

namespace game {

float BoughtMiniGame::Remaining(DateTime now) const {
    // The day ends at the midnight after the purchase: bought at 18:00, a game has 3600 seconds
    // left at 23:00 and -3600 at 01:00.
    const DateTime midnight = DateUtils::DateOf(StartDate) + std::chrono::days(1);
    return DateUtils::SecondsIn(midnight - now);
}

GameScore* FairState::GetScore(std::string_view id) {
    if (Score.empty())
        InitScore();
    const auto found = std::ranges::find(Score, id, &GameScore::Id);
    return found != Score.end() ? &*found : nullptr;
}

void FairState::InitScore() {
    Score.clear();
    for (const cfg::FairGames& miniGame : DB::instance->GameData.GetFairGames())
        Score.push_back({miniGame.Name});
}

// Keeps the entries, so pointers from GetScore stay valid, unlike after InitScore.
void FairState::ResetScore() {
    for (GameScore& score : Score)
        score.Score = score.ScoreCounter = 0;
}

int FairState::RefreshTime(int day, int dayOfWeek, bool reset, int ticketsHeld) {
    if (Score.empty())
        InitScore();
    if (LastLaunchDay == day && LastLaunchDayOfWeek == dayOfWeek)
        return 0;

    LastLaunchDay = day;
    LastLaunchDayOfWeek = dayOfWeek;
    if (reset) {
        ResetScore();
        DayLaunches = DayLaunchesTractor = DayLaunches2048 = DayLaunchesSlice = 0;
    }
    ScheduleTutorReady |= FairOpen;
    DailyReward = true;
    // The exchange marks the first day as rewarded and tells whether it was already.
    if (std::exchange(FirstPlayReward, true))
        return 0;
    // With MaxTickets at 5, holding 2 gives 3 and holding 7 gives 0.
    return std::max(0, DB::instance->GameData.FairSettings().MaxTickets - ticketsHeld);
}

}  // namespace game
