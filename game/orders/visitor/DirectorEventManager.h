#pragma once

#include <optional>
#include <vector>

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"
#include "game/orders/OrderResult.h"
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

    Ref<EventDirectorTruckView> View;
    /// The visits have begun: their condition has held at some time since the game was started.
    bool Enabled = false;
    /// Keeps the truck from leaving, until `CompleteEvent`. The lesson of the visits sets it with `Override`.
    bool IsPlayerLocked = false;

    void Initialize(PlayerState& state) override;

    // The visits

    /// A visit runs, and the truck has driven in.
    bool IsTruckOnScene() const;
    /// The truck may not leave yet, though its time may be up: a lesson or its video runs, or a barrel is to be taken.
    bool IsTruckHeld() const;
    float UntilTruckLeaves() const { return _state->CurrentTruckTimer.Remaining(); }
    float NextTruckTimer() const { return _state->NextTruckTimer.Remaining(); }
    int TodayTrucks() const { return _state->TodayTrucks; }
    /// How many of the day's listed visits are to come. After those the truck goes on coming, at the last interval.
    int RemainTrucksToday() const;

    /// Begins a visit now.
    void ShowNextTruck();
    void MoveIn(Callback<> onComplete = {});
    void MoveOut();
    /// Ends the visit; the next one comes an interval from now.
    void CompleteEvent();

    // The barrels

    /// Plays the video. The hub's `OnEventDirectorWatch` tells when it has earned an offer.
    OrderResult ShowAd();
    /// Draws what a video has earned.
    void GiveReward();
    /// What the barrels hold. The offer is saved until it is taken; without one, there are no barrels.
    const DirectorEventRewardData& Offer() const { return _state->Offer; }
    bool HasOffer() const { return !Offer().Items.empty(); }
    /// Gives what is in that barrel, or without a number all of a jackpot, and ends the visit.
    OrderReward TryTake(std::optional<int> barrel);

private:
    void Setup();
    void CheckTimers();
    static const std::vector<cfg::TimeData>& GetArrivalTimes();
    static float GetTruckArrivalTime(int truckId);
    static float GetTimeToNextReset();
    DirectorEventRewardData GenerateReward() const;
    static std::vector<ItemPileState> GenerateRewardItems();

    DirectorEventManagerState* _state = nullptr;
    /// From the moment at which the truck sets out for the farm until it is told to leave.
    bool _isHere = false;
};

}  // namespace game
