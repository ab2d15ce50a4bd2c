#pragma once

#include <optional>
#include <vector>

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"
#include "game/player/state/OrderStates.h"

namespace cfg {
struct TimeData;
}

namespace game {

class EventDirectorTruckView;

/// The director's truck visits several times a day. For a video it offers three barrels, of which the player takes
/// one, or all at a jackpot; then it leaves.
class DirectorEventManager : public BaseManager<DirectorEventManager> {
public:
    static constexpr int RewardCount = 3;
    static constexpr std::string_view Lesson = "TutorialSequenceDirector";

    Ref<EventDirectorTruckView> View;
    /// The condition has held since the game was started.
    bool Enabled = false;
    /// Keeps the truck from leaving, until `CompleteEvent`.
    bool IsPlayerLocked = false;

    void Initialize(PlayerState& state) override;

    // The visits

    /// A visit runs, and the truck has driven in.
    bool IsTruckOnScene() const;
    /// Whether or not its time is up, it stays for a lesson, for its video, and until what that has earned is taken.
    bool IsTruckHeld() const;
    float UntilTruckLeaves() const { return _state->CurrentTruckTimer.Remaining(); }
    float NextTruckTimer() const { return _state->NextTruckTimer.Remaining(); }
    int TodayTrucks() const { return _state->TodayTrucks; }
    /// Of the day's list; more visits follow at its last interval.
    int RemainTrucksToday() const;

    /// Begins a visit now.
    void ShowNextTruck();
    void MoveIn(Callback<> onComplete = {});
    void MoveOut();
    /// Ends the visit; the next one comes an interval from now.
    void CompleteEvent();

    // The barrels

    /// Calls back once the video has earned an offer.
    void ShowAd(Callback<> rewardCallback);
    void GiveReward(const Callback<>& rewardCallback);
    /// It is saved until it is taken. Without barrels there is none.
    const DirectorEventRewardData& Offer() const { return _state->Offer; }
    bool HasOffer() const { return !Offer().Items.empty(); }
    /// Gives the pile of that barrel, or without one all of a jackpot, and ends the visit. The counters wait for
    /// flights.
    bool TryTake(std::optional<int> barrel);

private:
    void Setup();
    void CheckTimers();
    static const std::vector<cfg::TimeData>& GetArrivalTimes();
    static float GetTruckArrivalTime(int truckId);
    static float GetTimeToNextReset();
    DirectorEventRewardData GenerateReward() const;
    static std::vector<ItemPileState> GenerateRewardItems();

    DirectorEventManagerState* _state = nullptr;
};

}  // namespace game
