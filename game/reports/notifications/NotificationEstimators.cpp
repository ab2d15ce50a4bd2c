/*
 * Estimates in how many seconds something worth a notification will happen on the farm, and which
 * place or building the notification should point at. When picks a helper for each event; the
 * helpers read the live managers, while the order forecasts use a ProductionSnapshot taken
 * beforehand. A helper's time of 0 means there is nothing to wait for, and In turns it into an
 * empty result. Sooner and Later then reduce many estimates to one. SampleTarget answers only the
 * question of where, without any time.
 */
#include "game/reports/notifications/NotificationEstimators.h"

#include <algorithm>
#include <cmath>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/Production.h"
#include "game/core/time/DateUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/fair/FairManager.h"
#include "game/farm/SceneManager.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/visitor/DirectorEventManager.h"
#include "game/player/PlayerState.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"

namespace game {
namespace {

using Forecast = std::optional<Estimate>;
using Announced = cfg::NotificationEvent;

// A missing object gives no target, and In then gives no estimate, so callers can pass a lookup's
// result without checking it.
std::optional<NotificationTarget> SlotOf(const SceneObjectBase* object) {
    if (!object)
        return std::nullopt;
    return SlotNotificationTarget{object->Id(), object->DataId()};
}

/// An estimate of what comes in so many seconds; none for what is past, or has nothing to show.
Forecast In(float seconds, const std::optional<NotificationTarget>& target) {
    return seconds > 0 && target ? Forecast({seconds, *target}) : std::nullopt;
}

// Of equal estimates, both functions take the first.
Forecast Sooner(Forecast first, Forecast second) {
    return second && (!first || second->TimeLeft < first->TimeLeft) ? second : first;
}
Forecast Later(Forecast first, Forecast second) {
    return second && (!first || second->TimeLeft > first->TimeLeft) ? second : first;
}

// Production

/// Visits the buildings of a class at which somebody works.
template <class Building>
Forecast AmongStaffed(Forecast (*choose)(Forecast, Forecast), float (*seconds)(const Building&)) {
    // The caller supplies both the time for one building and the rule for choosing between two, so
    // one loop serves the earliest and the latest case. Buildings without a worker are skipped,
    // and without any candidate the result is empty.
    Forecast chosen;
    for (const Building* building : SceneManager::instance->GetObjectsByType<Building>()) {
        if (building->HasWorker())
            chosen = choose(chosen, In(seconds(*building), SlotOf(building)));
    }
    return chosen;
}

// A factory reports its running task, a pasture the animal that NextToSpeedUp names. An idle
// factory, a pasture with no such animal and any other building give 0, which leads to no
// estimate.
float UntilNextProduct(const ProductionObjectBase& building) {
    if (const auto* factory = dynamic_cast<const FarmFactory*>(&building))
        return factory->Task() ? factory->TimeLeft() : 0;
    const auto* pasture = dynamic_cast<const FarmPasture*>(&building);
    const int animal = pasture ? pasture->NextToSpeedUp() : -1;
    return animal >= 0 ? pasture->Animal(animal).fedTimer.Remaining() : 0;
}

/// The seconds until so many products are made. The running task is the first of them.
float UntilMade(const FarmFactory& factory, int products) {
    // A running task uses up one of the wanted products, by subtracting the comparison's 1. With
    // 30 seconds left, two queued recipes of 60 and two products wanted, one remains to be taken
    // from the queue, and the result is 90.
    float seconds = factory.Task() ? factory.TimeLeft() : 0;
    products -= seconds > 0;
    for (const std::string& id : factory.Slot().Queue) {
        // The countdown drops for every queue entry, even one whose recipe is not found; such an
        // entry takes a place but adds no time.
        if (const cfg::Recipe* recipe = DB::instance->GameData.FindRecipe(id); products-- > 0 && recipe)
            seconds += static_cast<float>(recipe->MinimalProductionTime);
    }
    return seconds;
}

// An idle factory with an empty queue gives 0 and so never counts as about to run out.
float UntilQueueIsEmpty(const FarmFactory& factory) {
    return UntilMade(factory, factory.Slot().TakenSlots());
}

float UntilTableIsFull(const FarmFactory& factory) {
    const int free = factory.FreeFinishedProductionSlots();
    // No free place means the table is full already, and more free places than taken slots means
    // the present work cannot fill it; both give 0. With 2 free and 3 taken, the time for 2
    // products is returned.
    return free >= 1 && free <= factory.Slot().TakenSlots() ? UntilMade(factory, free) : 0;
}

float UntilAllIsRipe(const FarmField& field) {
    float seconds = 0;
    // The slowest growing cell decides. Cells that are not growing count as 0, so a field where
    // nothing grows gives no estimate.
    for (const Own<FarmFieldCellState>& cell : field.FieldState().Cells)
        seconds = std::max(seconds, cell->IsGrowing() ? cell->TimeLeft() : 0);
    return seconds;
}

float UntilAllHaveGiven(const FarmPasture& pasture) {
    // Guards the division below against a pasture without animals.
    if (pasture.AnimalCount() == 0)
        return 0;
    // Each round fills one place per animal, and a part round still takes a full delay: 5 free
    // places and 2 animals need 3 rounds.
    const float rounds = std::ceil(static_cast<float>(pasture.FreeFinishedProductionSlots()) / pasture.AnimalCount());
    return pasture.AnimalData().DropDelay * rounds;
}

// The three events about full storage compete, and only the soonest gets an estimate, so the
// player is not told about each in turn. Within one kind the last building to fill up decides.
// With factories at 600 seconds, fields at 300 and no pasture, FieldNoSpace gets 300 and the other
// two get nothing.
Forecast GetNearestFull(Announced event) {
    const std::pair<Announced, Forecast> group[] = {
        {Announced::FactoryNoSpace, AmongStaffed(Later, UntilTableIsFull)},
        {Announced::FieldNoSpace, AmongStaffed(Later, UntilAllIsRipe)},
        {Announced::PastureNoSpace, AmongStaffed(Later, UntilAllHaveGiven)}};
    // A kind without a forecast ranks as infinitely late. If none has one, the first entry wins,
    // but its forecast is empty as well.
    const auto& [soonest, forecast] = *std::ranges::min_element(
        group, {}, [](const auto& entry) { return entry.second ? entry.second->TimeLeft : INFINITY; });
    return soonest == event ? forecast : std::nullopt;
}

template <class Building>
std::optional<NotificationTarget> SlotOfFirst() {
    const std::vector<Building*> buildings = SceneManager::instance->GetObjectsByType<Building>();
    return SlotOf(buildings.empty() ? nullptr : buildings.front());
}

// Orders

Forecast WhenReady(const RequestState* request, const ProductionSnapshot& production, SpecialTarget target) {
    // GetRequestTime gives no value both when the goods are already there and when current
    // production cannot supply them; either way the 0 makes In return nothing.
    return request ? In(production.GetRequestTime(*request).value_or(0), target) : std::nullopt;
}

Forecast GetNearestVazezazi(const ProductionSnapshot& production) {
    Forecast nearest;
    for (const Own<SalesTruckState>& truck : SalesTruckManager::instance->Trucks()) {
        if (truck->Status != SalesStatus::Waiting || !truck->CurrentRequest)
            continue;
        // Boxes already loaded need no more goods, so a temporary request is made of the empty
        // ones only. A fully loaded truck yields an empty request and thus no estimate.
        RequestState unloaded;
        for (int box = 0; box < truck->CurrentBoxCount(); ++box) {
            // The box number also serves as the index into the request's items, so the two lists
            // have to keep the same order.
            if (truck->IsBoxEmpty(box))
                unloaded.RequestItems.push_back(truck->CurrentRequest->RequestItems.at(box));
        }
        nearest = Sooner(nearest, WhenReady(&unloaded, production, SpecialTarget::Vazezazi));
    }
    return nearest;
}

Forecast GetNearestRequest(const ProductionSnapshot& production) {
    Forecast nearest;
    // A slot may hold no request at the moment; WhenReady accepts the null pointer and gives no
    // estimate for it.
    for (const Own<RequestSlot>& slot : BoardRequestsManager::instance->State().RequestSlots)
        nearest = Sooner(nearest, WhenReady(slot->Request.Get(), production, SpecialTarget::Requests));
    return nearest;
}

std::optional<NotificationTarget> SlotOfOrderBoard() {
    return SlotOf(SceneManager::instance->GetObjectByDataId(BoardRequestsManager::BoardSceneObjectId));
}

// A request that can be completed is news at once, but In rejects 0 seconds, so a short fixed
// delay stands for "now".
Forecast GetNewTasks() {
    constexpr float Soon = 10;
    return In(BoardRequestsManager::instance->GetCompletableRequestsCount() > 0 ? Soon : 0, SlotOfOrderBoard());
}

Forecast GetVideoAdAvailable() {
    return In(DirectorEventManager::instance->NextTruckTimer(), SpecialTarget::Director);
}

// The fair, and the next day

/// Seconds until midnight on the player's clock.
float GetFairResetRemaining() {
    const int64_t now = TimeUtils::CurrentUnixTime();
    // The times are in milliseconds. They are subtracted as whole numbers before the cast, because
    // a float could not hold the full timestamp exactly.
    return static_cast<float>(DateUtils::GetNearestTimeStamp(DateUtils::GetTimeSpans({"00:00"}), now + 1) - now) / 1000;
}

Forecast GetFairCompleted() {
    const SceneObjectBase* site = FairManager::FairLocked();
    // Only a site that has not evolved yet is looked at for a construction state, and without a
    // running ConstructionTimer there is no estimate.
    const auto* state =
        site && !site->IsEvolved() ? dynamic_cast<const SocialConstructionState*>(&site->State()) : nullptr;
    return state && state->ConstructionTimer ? In(state->ConstructionTimer->Remaining(), SlotOf(site)) : std::nullopt;
}

Forecast GetFairGameStarted(std::string_view game) {
    // The fair must be open and the next day's game must be exactly this one, so among the fair's
    // start events at most one gets an estimate.
    if (!FairManager::FairUnlocked() || FairManager::instance->GetNextDayMinigame() != game)
        return std::nullopt;
    return In(GetFairResetRemaining(), SlotOf(FairManager::FairUnlocked()));
}

/// The gifts go by the server's day, the fair by the player's.
Forecast GetDailyBonusUpdated() {
    const bool isOffered = !RewardManager::instance->GetAvailableOptions(true).empty();
    // The next day begins at the server's midnight: at 22:00 server time, 7200 seconds remain.
    const DateTime now = TimeUtils::ServerDateTime(), nextDay = DateUtils::DateOf(now) + std::chrono::days(1);
    return isOffered ? In(DateUtils::SecondsIn(nextDay - now), SpecialTarget::Bank) : std::nullopt;
}

}  // namespace

// Takes one picture of all production buildings: how many finished products wait in them, and when
// each item under way will be done. The order forecasts share it, so the buildings need not be
// walked again for each request.
ProductionSnapshot ProductionSnapshot::OfTheFarm() {
    ProductionSnapshot snapshot;
    for (const auto* building : SceneManager::instance->GetObjectsByType<ProductionObjectBase>()) {
        for (const std::string& item : building->FinishedProducts())
            ++snapshot.ItemsInStorages[item];
        for (const auto& [item, times] : building->GetProductionTimes())
            std::ranges::copy(times, std::back_inserter(snapshot.ItemsOnProduction[item]));
    }
    // GetRequestTime picks the n-th time by its index, which is only the n-th product to finish if
    // the times are in ascending order.
    for (auto& [item, times] : snapshot.ItemsOnProduction)
        std::ranges::sort(times);
    return snapshot;
}

// Judges each request as if all stock and production were meant for it alone; nothing is set aside
// for other requests.
std::optional<float> ProductionSnapshot::GetRequestTime(const RequestState& request) const {
    // Piles of the same item are added together first; otherwise each of them would be held
    // against the same stock.
    std::map<std::string, int> asked;
    for (const ItemPileState& pile : request.RequestItems)
        asked[pile.ItemName] += pile.Count;

    std::optional<float> seconds;
    for (const auto& [item, count] : asked) {
        const int waiting = ItemsInStorages.contains(item) ? ItemsInStorages.at(item) : 0;
        // Goods in the inventory and finished goods still in the buildings both count as
        // available. With 5 asked, 2 held and 1 waiting, 2 are lacking.
        const int lacking = count - InventoryManager::instance->Count(item) - waiting;
        if (lacking < 1)
            continue;
        const auto times = ItemsOnProduction.find(item);
        // One item that production cannot cover is enough to leave the whole request without a
        // time.
        if (times == ItemsOnProduction.end() || std::ssize(times->second) < lacking)
            return std::nullopt;
        // The last lacking piece decides for an item: 2 lacking with times of 30, 90 and 200 give
        // 90. The slowest item then decides for the request.
        seconds = std::max(seconds.value_or(0), times->second[lacking - 1]);
    }
    return seconds;
}

// Only the two order events read the stored snapshot. The other cases ask the managers at the time
// of the call, so their answers can differ from one call to the next.
std::optional<Estimate> NotificationEstimators::When(cfg::NotificationEvent event) const {
    using enum cfg::NotificationEvent;
    switch (event) {
        case VazezaziArrived: return In(SalesTruckManager::instance->GetNearestArrival(), SpecialTarget::Vazezazi);
        case VazezaziReady: return GetNearestVazezazi(_production);
        case RequestReady: return GetNearestRequest(_production);
        case NewTasks: return GetNewTasks();
        case CanCollect: return AmongStaffed(Sooner, UntilNextProduct);
        case ProdNoQueue: return AmongStaffed(Sooner, UntilQueueIsEmpty);
        // All three go to one function, because it must compare them before it can answer for any
        // of them.
        case FactoryNoSpace:
        case FieldNoSpace:
        case PastureNoSpace: return GetNearestFull(event);
        case VideoAdAvailable: return GetVideoAdAvailable();
        case DailyBonusUpdated: return GetDailyBonusUpdated();
        case FairCompleted: return GetFairCompleted();
        case FairSliceRushStarted: return GetFairGameStarted("Slice");
        case FairTractorStarted: return GetFairGameStarted("Tractor");
        case FairCakeBakeStarted: return GetFairGameStarted("Merge2048");
        case FairAllStarted: return GetFairGameStarted("All");
        default: return std::nullopt;
    }
}

// For events tied to a kind of building, the first one in the scene will do, with or without a
// worker. The result is empty when no such building exists.
std::optional<NotificationTarget> NotificationEstimators::SampleTarget(cfg::NotificationEvent event) {
    using enum cfg::NotificationEvent;
    switch (event) {
        case VazezaziArrived:
        case VazezaziReady: return SpecialTarget::Vazezazi;
        case RequestReady: return SpecialTarget::Requests;
        case VideoAdAvailable: return SpecialTarget::Director;
        case DailyBonusUpdated: return SpecialTarget::Bank;
        case NewTasks: return SlotOfOrderBoard();
        case CanCollect: return SlotOfFirst<ProductionObjectBase>();
        case ProdNoQueue:
        case FactoryNoSpace: return SlotOfFirst<FarmFactory>();
        case FieldNoSpace: return SlotOfFirst<FarmField>();
        case PastureNoSpace: return SlotOfFirst<FarmPasture>();
        // The locked site is the target while the fair is being built; the start events below
        // point at the unlocked one.
        case FairCompleted: return SlotOf(FairManager::FairLocked());
        case FairSliceRushStarted:
        case FairTractorStarted:
        case FairCakeBakeStarted:
        case FairAllStarted: return SlotOf(FairManager::FairUnlocked());
        default: return std::nullopt;
    }
}

}  // namespace game
