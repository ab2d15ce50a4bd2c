#include "game/orders/trucks/SalesTruckManager.h"

#include <algorithm>

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Store.h"
#include "game/configuration/documents/Trucks.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/DateUtils.h"
#include "game/core/time/TimeManager.h"
#include "game/core/utils/Sequences.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/traffic/MovingCarsManager.h"
#include "game/interface/UIManager.h"
#include "game/orders/trucks/RequestManager.h"
#include "game/orders/trucks/window/UIWindowSalesLoad.h"
#include "game/player/PlayerState.h"
#include "game/store/BillingManager.h"
#include "game/store/videos/AdManager.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr float SecondsBeforeLeaving = 1;
/// No car sets out for so many seconds when a truck turns into the road or off it.
constexpr int RemoveCarTime = 1;

void ClearTheRoad() {
    MovingCarsManager::instance->StopSpawnCarsForTime(RemoveCarTime);
}

const cfg::TruckSettings& SettingsOfTruck(int truckIndex) {
    return DB::SalesConfiguration().TruckSettings.at(truckIndex);
}

float SecondsSavedByVideo() {
    return DateUtils::SecondsIn(DB::AdsSettings().TruckVideosSkipTime);
}

/// The truck would stand there for ever: it has no box to fill or to empty, or asks for an item that is no more.
bool NeedsRequest(const SalesTruckState& truck) {
    if (truck.Status == SalesStatus::Arrived)
        return truck.AllBoxesEmpty();
    return truck.Status == SalesStatus::Waiting &&
           (truck.CurrentBoxCount() == 0 ||
            !std::ranges::all_of(truck.CurrentRequest->RequestItems, &ItemPileState::Item));
}

bool IsReadyToLeave(const SalesTruckState& truck) {
    return truck.Status == SalesStatus::Waiting && truck.CurrentBoxCount() > 0 && truck.AllBoxesFull();
}

}  // namespace

std::vector<ItemPileState> SalesTruckManager::PayForBox(const ItemPileState& pile, std::optional<int> exp) {
    const auto& goods = DB::instance->GameData.GetTruckRequestDatas();
    const auto good = std::ranges::find_if(goods, [&](const auto& each) { return each.Item.Id == pile.ItemName; });
    if (good == goods.end())
        return {};

    std::vector<ItemPileState> reward = ItemPileState::Create(good->Reward);
    const std::string& experience = InventoryManager::Experience().Id;
    if (const auto own = std::ranges::find(reward, experience, &ItemPileState::ItemName); own != reward.end())
        own->Count = exp.value_or(own->Count);
    else if (const int amount = exp.value_or(good->Item->RewardExp); amount > 0)
        reward.push_back({experience, amount});
    return reward;
}

void SalesTruckManager::Initialize(PlayerState& state) {
    _player = &state;
    _state = &state.SalesTruckState;
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnHalfSecondTick.Add(this, &SalesTruckManager::UpdateHalfSecond);
    hub.OnSalesOpenUI.Add(this, &SalesTruckManager::HandleUIOpen);
    hub.OnLevelUp.Add(this, &SalesTruckManager::UnlockAtItsLevel);
    hub.OnTutorialSequenceCompleted.Add(this, &SalesTruckManager::UnlockAtItsLevel);

    for (int i = 0; i < TruckCount; ++i) {
        if (!_state->Trucks[i])
            _state->Trucks[i] = Make<SalesTruckState>();
        Truck(i).Index = i;
    }
}

void SalesTruckManager::PostInitialize() {
    for (int i = 0; i < TruckCount; ++i) {
        if (SettingsOfTruck(i).UnlockedAtStart)
            Unlock(i);
        if (NeedsRequest(Truck(i)))
            CreateNewRequest(i);
        // The game may have been closed in the second between a truck's last box and its departure.
        TrySend(i);
    }
    UnlockAtItsLevel();
}

// The feature as a whole

/// Opens the trucks to a farm that goes without the lesson in which the carter comes.
void SalesTruckManager::UnlockAtItsLevel() {
    if (IsSalesTruckLocked() && LevelManager::IsUnlocked(DB::SalesConfiguration().UnlockLevel) &&
        TutorialManager::instance->SequenceIsCompleted(Lessons::Trucks))
        UnlockSalesTruck();
}

void SalesTruckManager::UnlockSalesTruck() {
    _state->isSalesTruckLocked = false;
    UIManager::instance->OnHudButtonsChanged.Raise();
}

void SalesTruckManager::HandleSalesTruckClicked() {
    if (!IsSalesTruckLocked())
        UIManager::instance->EnqueueWindow<UIWindowSalesLoad>(PrevWindow::MainScreen);
}

void SalesTruckManager::HandleUIOpen() {
    for (const auto& truck : Trucks()) {
        if (truck->Status == SalesStatus::Waiting || truck->Status == SalesStatus::Arrived)
            truck->HaveBeenSeen = true;
    }
}

// Questions

bool SalesTruckManager::CanLoad(const SalesTruckState& truck) const {
    return truck.CanFillOneBox(_player->InventoryState);
}

int SalesTruckManager::GetNextBox(int truckIndex) const {
    return Truck(truckIndex).GetNext(_player->InventoryState);
}

float SalesTruckManager::GetTimeLeft(int truckIndex) const {
    const SalesTruckState* truck = ElementAt(Trucks(), truckIndex);
    return truck ? truck->TimeLeft() : 0;
}

int SalesTruckManager::UnlockedTrucksCount() const {
    return std::ranges::count_if(Trucks(), [](const auto& truck) { return truck->Status != SalesStatus::Locked; });
}

int SalesTruckManager::BoughtTrucksCount() const {
    return std::ranges::count_if(Trucks(), [](const auto& truck) {
        return truck->Status != SalesStatus::Locked && !SettingsOfTruck(truck->Index).UnlockedAtStart;
    });
}

bool SalesTruckManager::AnyInState(SalesStatus status) const {
    return std::ranges::any_of(Trucks(), [status](const auto& truck) { return truck->Status == status; });
}

bool SalesTruckManager::AnyNotInState(SalesStatus status) const {
    return std::ranges::any_of(Trucks(), [status](const auto& truck) { return truck->Status != status; });
}

bool SalesTruckManager::CanFillOneBox() const {
    return std::ranges::any_of(Trucks(), [this](const auto& truck) { return CanLoad(*truck); });
}

int SalesTruckManager::FullBoxesAmount() const {
    int boxes = 0;
    for (const auto& truck : Trucks())
        boxes += truck->FullBoxesAmount();
    return boxes;
}

float SalesTruckManager::GetNearestArrival() const {
    float nearest = -1;
    for (const auto& truck : Trucks()) {
        if (truck->Status == SalesStatus::OnRoad && (nearest < 0 || truck->TimeLeft() < nearest))
            nearest = truck->TimeLeft();
    }
    return nearest;
}

// Buying a truck

const cfg::ItemPile& SalesTruckManager::UnlockCost(int truckIndex) {
    return *SettingsOfTruck(truckIndex).Cost;
}

OrderResult SalesTruckManager::TryUnlock(int truckIndex, bool free) {
    if (GetStatus(truckIndex) != SalesStatus::Locked)
        return OrderResult::SoldOut;
    if (!free) {
        const cfg::ItemPile& cost = UnlockCost(truckIndex);
        if (!InventoryManager::instance->Take(cost))
            return OrderResult::CannotPay;
        AnalyticsManager::instance->SpendCurrency(cost.Item.Id, CurrencySource::BuyTruck,
                                                  SettingsOfTruck(truckIndex).Id, cost.Count);
    }
    Unlock(truckIndex);
    return OrderResult::Done;
}

void SalesTruckManager::Unlock(int truckIndex) {
    if (GetStatus(truckIndex) != SalesStatus::Locked)
        return;
    CreateNewRequest(truckIndex);
    EventAggregator::instance->HandleSalesTruckUnlocked(truckIndex);
    EventAggregator::instance->HandleSalesTruckWaiting(&Truck(truckIndex));
}

// Loading

void SalesTruckManager::CreateNewRequest(int truckIndex, Own<RequestState> request) {
    SalesTruckState& truck = Truck(truckIndex);
    // A lesson's load may take the place of a start request, the only kind that can't be declined. That comes next.
    if (request && truck.CurrentRequest && !truck.CurrentRequest->CanDecline && truck.AllBoxesEmpty())
        --_state->QueueCounter;
    truck.CurrentRequest = request ? std::move(request) : NextRequest();
    truck.FilledBoxes.fill(false);
    truck.HaveBeenSeen = false;
    truck.Status = SalesStatus::Waiting;
    EventAggregator::instance->HandleSalesTruckWaiting(&truck);
}

Own<RequestState> SalesTruckManager::NextRequest() {
    const cfg::TruckStartRequest* start = GetQueueRequest();
    return start ? RequestManager::GenerateNewTruckRequest(*start) : RequestManager::GenerateNewTruckRequest();
}

/// Each start request is handed out once, to whichever truck needs one next.
const cfg::TruckStartRequest* SalesTruckManager::GetQueueRequest() {
    const cfg::TruckStartRequest* next =
        ElementAt(DB::instance->GameData.GetTruckStartRequests(), _state->QueueCounter);
    if (next)
        ++_state->QueueCounter;
    return next;
}

OrderReward SalesTruckManager::TryFillBox(int truckIndex, int index) {
    SalesTruckState& truck = Truck(truckIndex);
    if (truck.Status != SalesStatus::Waiting || index < 0 || index >= truck.CurrentBoxCount() ||
        !truck.IsBoxEmpty(index))
        return {OrderResult::NothingThere};
    const ItemPileState pile = *truck.GetRequestPile(index);
    if (!InventoryManager::instance->Take(pile))
        return {OrderResult::MissingItems};

    truck.FilledBoxes[index] = true;
    const std::vector<ItemPileState> pay = PayForBox(pile, truck.GetRequestExp(index));
    RewardManager::instance->AddReward(RewardObject(pay), CurrencySource::TruckRequest);
    TrySend(truckIndex);
    EventAggregator::instance->HandleSalesFillBox(truckIndex, index);
    return {.Piles = pay};
}

void SalesTruckManager::TrySend(int truckIndex) {
    if (!IsReadyToLeave(Truck(truckIndex)))
        return;
    ClearTheRoad();
    TimeManager::instance->DelayedCall(this, SecondsBeforeLeaving, [this, truckIndex] {
        if (IsReadyToLeave(Truck(truckIndex)))
            SendToTown(truckIndex);
    });
    EventAggregator::instance->HandleSalesTruckLastBoxLoaded(truckIndex);
}

// Driving

void SalesTruckManager::SendToTown(int truckIndex) {
    SalesTruckState& truck = Truck(truckIndex);
    if (truck.Status != SalesStatus::Waiting)
        return;
    truck.Status = SalesStatus::OnRoad;
    truck.RoadTime.SetTarget(GetTimeToDrive());
    truck.HaveBeenSeen = false;
    ++_state->timesSent;
    EventAggregator::instance->HandleSalesTruckSent(truckIndex);
}

float SalesTruckManager::GetTimeToDrive() const {
    const cfg::TruckDelay& delay = *AtOrLast(DB::SalesConfiguration().Delays, TimesSent());
    const auto [shortest, longest] =
        std::minmax({DateUtils::SecondsIn(delay.MinDelay), DateUtils::SecondsIn(delay.MaxDelay)});
    if (shortest == longest)
        return shortest;
    return static_cast<float>(Random::Shared().Range(static_cast<int>(shortest), static_cast<int>(longest)));
}

void SalesTruckManager::UpdateHalfSecond() {
    if (IsSalesTruckLocked())
        return;
    for (const auto& truck : Trucks())
        UpdateTruck(*truck);
}

void SalesTruckManager::UpdateTruck(SalesTruckState& truck) {
    if (truck.Status == SalesStatus::OnRoad)
        return HandleDeliveryOnRoadTick(truck);
    // A truck without a request gets one as soon as the farm makes something that trucks take.
    if (Own<RequestState> request = NeedsRequest(truck) ? NextRequest() : Own<RequestState>())
        CreateNewRequest(truck.Index, std::move(request));
}

void SalesTruckManager::HandleDeliveryOnRoadTick(SalesTruckState& truck) {
    if (truck.TimeLeft() <= 0)
        Arrived(truck, TruckArrivedType::Free);
    else if (truck.TimeLeft() <= RemoveCarTime && !MovingCarsManager::instance->Paused)
        ClearTheRoad();
}

void SalesTruckManager::Arrived(SalesTruckState& truck, TruckArrivedType arrivedType) {
    truck.Status = SalesStatus::Arrived;
    truck.FilledBoxes.fill(false);
    std::fill_n(truck.FilledBoxes.begin(), truck.CurrentBoxCount(), true);
    truck.RoadTime.SetTarget(0.0f);
    EventAggregator::instance->HandleSalesTruckArrived(truck.Index, arrivedType);
}

// Unloading

OrderReward SalesTruckManager::TryEmptyBox(int truckIndex, int index) {
    const SalesTruckState& truck = Truck(truckIndex);
    if (truck.Status != SalesStatus::Arrived || truck.IsBoxEmpty(index))
        return {OrderResult::NothingThere};
    // This is a copy, since the request goes with its last box.
    const ItemPileState reward = *truck.GetRewardPile(index);
    const cfg::Item* item = reward.Item();
    if (item && !IsCurrency(item) && InventoryManager::instance->FreeSpace() < reward.Count)
        return {OrderResult::StorageFull};

    EmptyBox(truckIndex, index);
    if (!item)
        return {};
    RewardManager::AddItemToInventory(reward);
    EventAggregator::instance->HandleGetReward({reward}, CurrencySource::TruckRequest, "TruckRequest");
    return {.Piles = {reward}};
}

void SalesTruckManager::EmptyBox(int truckIndex, int index) {
    Truck(truckIndex).FilledBoxes[index] = false;
    if (!AllBoxesEmpty(truckIndex))
        return;
    CreateNewRequest(truckIndex);
    EventAggregator::instance->HandleSalesRewardReceived(truckIndex);
}

// Shortening the drive

OrderResult SalesTruckManager::TrySpeedup(int truckIndex) {
    SalesTruckState& truck = Truck(truckIndex);
    if (truck.Status != SalesStatus::OnRoad)
        return OrderResult::NotWaiting;
    if (!SpeedupManager::TrySpeedUp(truck.TimeLeft(), SettingsOfTruck(truckIndex).Id, SpeedUpTypes::TruckOrder))
        return OrderResult::CannotPay;
    ClearTheRoad();
    Arrived(truck, TruckArrivedType::Paid);
    return OrderResult::Done;
}

bool SalesTruckManager::CanStartVideoAd(int truckIndex, bool ignoreStatus) const {
    return (ignoreStatus || GetStatus(truckIndex) == SalesStatus::OnRoad) &&
           (!BillingManager::instance->IsPaying() || DB::AdsSettings().TruckVideosEnableForPayingPlayers) &&
           AdManager::instance->IsTruckAdAvailable() && TutorialManager::instance->SequenceIsCompleted(Lessons::Trucks);
}

bool SalesTruckManager::CanSkipTimerByVideoAd(int truckIndex) const {
    return SecondsSavedByVideo() >= GetTimeLeft(truckIndex);
}

float SalesTruckManager::GetVideoAdSkipTimeSeconds(int truckIndex) const {
    return std::min(SecondsSavedByVideo(), GetTimeLeft(truckIndex));
}

void SalesTruckManager::HandleVideoAdClick(int truckIndex) {
    if (GetStatus(truckIndex) == SalesStatus::OnRoad && AdManager::instance->IsTruckAdAvailable())
        AdManager::instance->ShowTruckAd(truckIndex, {this, [this, truckIndex] { SkipByVideoAd(truckIndex); }});
}

void SalesTruckManager::SkipByVideoAd(int truckIndex) {
    SalesTruckState& truck = Truck(truckIndex);
    if (truck.Status != SalesStatus::OnRoad)
        return;
    if (CanSkipTimerByVideoAd(truckIndex)) {
        ClearTheRoad();
        return Arrived(truck, TruckArrivedType::Ad);
    }
    truck.RoadTime.Delta(SecondsSavedByVideo());
    OnDriveShortened.Raise(truckIndex);
}

}  // namespace game
