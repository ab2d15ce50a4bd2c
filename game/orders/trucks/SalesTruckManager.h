#pragma once

#include <array>
#include <optional>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/OrderStates.h"

namespace cfg {
struct TruckStartRequest;
}

namespace game {

class UIWindowSalesLoad;

/// Runs the three trucks. Each waits with a request, is loaded box by box, drives to town, comes back with a reward in
/// its boxes, and gets its next request when the last of them is emptied. The hub tells of each step.
///
/// An `icon` is the element of the interface from which gains fly; without one they start in the screen's middle.
class SalesTruckManager : public BaseManager<SalesTruckManager> {
public:
    static constexpr int TruckCount = 3;

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    // The feature as a whole

    bool IsSalesTruckLocked() const { return _state->isSalesTruckLocked; }
    void UnlockSalesTruck();
    /// Opens the trucks' window, unless they are locked.
    void HandleSalesTruckClicked();

    // One truck. An index that is no truck's throws.

    const std::array<Own<SalesTruckState>, TruckCount>& Trucks() const { return _state->Trucks; }
    SalesTruckState& Truck(int truckIndex) const { return *_state->Trucks.at(truckIndex); }
    SalesStatus GetStatus(int truckIndex) const { return Truck(truckIndex).Status; }
    const RequestState* GetRequest(int truckIndex) const { return Truck(truckIndex).CurrentRequest.Get(); }
    int GetBoxCount(int truckIndex) const { return Truck(truckIndex).CurrentBoxCount(); }
    bool IsBoxEmpty(int truckIndex, int index) const { return Truck(truckIndex).IsBoxEmpty(index); }
    bool AllBoxesEmpty(int truckIndex) const { return Truck(truckIndex).AllBoxesEmpty(); }
    /// It waits, and the storage has what one of its empty boxes asks for.
    bool CanLoad(const SalesTruckState& truck) const;
    /// The last of those boxes, or -1.
    int GetNextBox(int truckIndex) const;
    /// Seconds on the road; 0 for an index that is no truck's.
    float GetTimeLeft(int truckIndex) const;

    // All trucks

    int TimesSent() const { return _state->timesSent; }
    int UnlockedTrucksCount() const;
    int BoughtTrucksCount() const;
    bool AnyInState(SalesStatus status) const;
    bool AnyNotInState(SalesStatus status) const;
    bool CanFillOneBox() const;
    /// The same, but never while the trucks are locked.
    bool CanLoadAny() const { return !IsSalesTruckLocked() && CanFillOneBox(); }
    /// Boxes of rewards that are still to be taken.
    int FullBoxesAmount() const;
    bool HaveRewardAny() const { return FullBoxesAmount() > 0; }
    /// In seconds; -1 while no truck is on the road.
    float GetNearestArrival() const;

    // Buying a truck

    static const cfg::ItemPile& UnlockCost(int truckIndex);
    /// At once if `free`, else when the popup that it opens is paid. False for a truck that the player has.
    bool TryUnlock(int truckIndex, bool free);

    // Loading, driving, unloading

    /// Empties the boxes and lets the truck wait. Without a `request` it gets the next start request, or a drawn one.
    void CreateNewRequest(int truckIndex, Own<RequestState> request = {});
    /// Takes the goods and pays for them, or offers what is missing. The truck leaves a second after its last box.
    void TryFillBox(int truckIndex, int index, Node* icon);
    /// Only a truck that waits.
    void SendToTown(int truckIndex);
    /// Drawn anew each time, in seconds.
    float GetTimeToDrive() const;
    /// Tells the player when the storage has no room for it.
    bool TryEmptyBox(int truckIndex, int index, Node* icon);

    // Shortening the drive

    /// Asks first.
    void HandleSpeedupClick(int truckIndex);
    void TrySpeedup(int truckIndex);
    bool CanStartVideoAd(int truckIndex, bool ignoreStatus = false) const;
    /// One video would bring it back.
    bool CanSkipTimerByVideoAd(int truckIndex) const;
    float GetVideoAdSkipTimeSeconds(int truckIndex) const;
    void HandleVideoAdClick(int truckIndex);
    /// What a video that was watched to its end does.
    void SkipByVideoAd(int truckIndex);

private:
    void UnlockAtItsLevel();
    void Unlock(int truckIndex);
    void HandleUIOpen();
    Own<RequestState> NextRequest();
    const cfg::TruckStartRequest* GetQueueRequest();
    void TrySend(int truckIndex);
    void UpdateHalfSecond();
    void UpdateTruck(SalesTruckState& truck);
    void HandleDeliveryOnRoadTick(SalesTruckState& truck);
    void Arrived(SalesTruckState& truck, TruckArrivedType arrivedType);
    void EmptyBox(int truckIndex, int index);

    const PlayerState* _player = nullptr;
    TruckManagerState* _state = nullptr;
    Ref<UIWindowSalesLoad> _window;
};

}  // namespace game
