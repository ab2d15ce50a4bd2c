#pragma once

#include <array>
#include <optional>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/orders/OrderResult.h"
#include "game/player/state/OrderStates.h"

namespace cfg {
struct TruckStartRequest;
}

namespace game {

/// Runs the three trucks. Each waits with a request, is loaded box by box, drives to town, comes back with a reward in
/// its boxes, and gets its next request when the last of them is emptied. The hub tells of each step.
class SalesTruckManager : public BaseManager<SalesTruckManager> {
public:
    static constexpr int TruckCount = 3;

    /// A video has brought this truck nearer, but not yet home.
    Event<int> OnDriveShortened;

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    // The feature as a whole

    bool IsSalesTruckLocked() const { return _state->isSalesTruckLocked; }
    void UnlockSalesTruck();
    /// Opens the trucks' window, unless they are locked.
    void HandleSalesTruckClicked();

    // One truck. An index that no truck has throws.

    const std::array<Own<SalesTruckState>, TruckCount>& Trucks() const { return _state->Trucks; }
    SalesTruckState& Truck(int truckIndex) const { return *_state->Trucks.at(truckIndex); }
    SalesStatus GetStatus(int truckIndex) const { return Truck(truckIndex).Status; }
    const RequestState* GetRequest(int truckIndex) const { return Truck(truckIndex).CurrentRequest.Get(); }
    int GetBoxCount(int truckIndex) const { return Truck(truckIndex).CurrentBoxCount(); }
    bool IsBoxEmpty(int truckIndex, int index) const { return Truck(truckIndex).IsBoxEmpty(index); }
    bool AllBoxesEmpty(int truckIndex) const { return Truck(truckIndex).AllBoxesEmpty(); }
    /// The truck waits, and the storage has what one of its empty boxes asks for.
    bool CanLoad(const SalesTruckState& truck) const;
    /// The last box that can be filled from the storage, or -1.
    int GetNextBox(int truckIndex) const;
    /// The seconds that the truck still needs; 0 unless it is on the road, and for an index that no truck has.
    float GetTimeLeft(int truckIndex) const;

    // All trucks

    int TimesSent() const { return _state->timesSent; }
    int UnlockedTrucksCount() const;
    int BoughtTrucksCount() const;
    bool AnyInState(SalesStatus status) const;
    /// Some truck waits for goods that the storage has, whether or not the player may use the trucks yet.
    bool CanFillOneBox() const;
    bool CanLoadAny() const { return !IsSalesTruckLocked() && CanFillOneBox(); }
    /// How many boxes of rewards are still to be taken.
    int FullBoxesAmount() const;
    bool HaveRewardAny() const { return FullBoxesAmount() > 0; }
    /// The seconds until the next truck comes back; -1 while none is on the road.
    float GetNearestArrival() const;

    // Buying a truck

    static const cfg::ItemPile& UnlockCost(int truckIndex);
    /// Takes the truck's price, unless `free`, and gives it its first request.
    OrderResult TryUnlock(int truckIndex, bool free);

    // Loading, driving, unloading

    /// Empties the boxes and lets the truck wait. Without a `request` it gets the next start request, or a drawn one.
    void CreateNewRequest(int truckIndex, Own<RequestState> request = {});
    /// Takes the goods that the box asks for, and pays for them. The truck leaves a second after its last box.
    OrderReward TryFillBox(int truckIndex, int index);
    /// What loading such a box pays: the good's reward once, however many the box holds, with the experience that it
    /// has promised.
    static std::vector<ItemPileState> PayForBox(const ItemPileState& pile, std::optional<int> exp);
    /// Does nothing for a truck that isn't waiting.
    void SendToTown(int truckIndex);
    /// The seconds of the next drive, which are drawn at each call.
    float GetTimeToDrive() const;
    /// Puts the box's reward into the storage.
    OrderReward TryEmptyBox(int truckIndex, int index);

    // Shortening the drive

    /// Pays gems to have the truck back at once.
    OrderResult TrySpeedup(int truckIndex);
    /// A video may shorten this truck's drive; with `ignoreStatus`, also while there is none.
    bool CanStartVideoAd(int truckIndex, bool ignoreStatus = false) const;
    /// One video would bring the truck all the way home.
    bool CanSkipTimerByVideoAd(int truckIndex) const;
    float GetVideoAdSkipTimeSeconds(int truckIndex) const;
    /// Plays a video, if there is one, and then shortens the drive.
    void HandleVideoAdClick(int truckIndex);
    /// What a video does that was watched to its end.
    void SkipByVideoAd(int truckIndex);

    // Nothing calls this at present.

    bool AnyNotInState(SalesStatus status) const;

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
};

}  // namespace game
