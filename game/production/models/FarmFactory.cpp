/*
 * Runs a factory that makes one product at a time from a queue and lays it on a table with limited
 * places. TryQueue takes the ingredients, StartNextTask turns the front recipe into the running
 * task, FinishDue moves finished products to the table, and TryCollect brings them into the
 * inventory. A finished task that finds the table full blocks the queue until a place is free.
 * Queueing, speeding up, cancelling and collecting call SettleNow before they look at the state,
 * and Changed after altering it.
 */
#include "game/production/models/FarmFactory.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/ProductionManager.h"

namespace game {
namespace {

int64_t SpaceTakenBy(const FinishedProductWrapper& product) {
    const cfg::Item& item = *product.Item();
    const bool isStack = item.Type == cfg::ItemType::Stack && item.StackPile;
    // Two stacks of 5 take 10, two single items 2. A stack without a pile counts as one. Widening
    // before the multiplication keeps large counts from overflowing.
    return int64_t{product.Count} * (isStack ? item.StackPile->Count : 1);
}

}  // namespace

void FarmFactory::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    ProductionObjectBase::Initialize(state, data);
    // Repairs come before the start, because StartNextTask takes the front recipe as one that the
    // content still has.
    RepairTable();
    RepairQueue();
    StartNextTask(TimeUtils::CurrentUnixTime());
}

// A product that the content has lost would take its place for ever.
void FarmFactory::RepairTable() {
    std::vector<FinishedProductWrapper>& table = BuildingState().ProductWrappers;
    std::erase_if(table, [](const FinishedProductWrapper& place) { return !place.Item(); });
    // A place with a count below 1 would be cleared on collecting without giving anything.
    for (FinishedProductWrapper& place : table)
        place.Count = std::max(place.Count, 1);
}

// What the content has lost cannot be made, and its ingredients come back.
void FarmFactory::RepairQueue() {
    FarmDeviceSlotState& slot = BuildingState().Slot;
    if (Task() && !Product())
        RefundLost(Task()->DataId);
    // The refund above needs the task's id, so the task is dropped only now. One without a timer
    // can't stay either: TimeLeft, IsBlocked and FinishDue use the timer of any task without
    // asking.
    if (Task() && (Task()->IsDone || !Task()->ProductionTimer || !Product()))
        slot.ActiveTaskController.Task.Reset();
    // The predicate also refunds. It is applied once to each entry, so a recipe queued twice is
    // refunded twice.
    std::erase_if(slot.Queue, [this](const std::string& recipe) {
        const bool isLost = !DB::instance->GameData.FindRecipe(recipe);
        if (isLost)
            RefundLost(recipe);
        return isLost;
    });
}

void FarmFactory::RefundLost(const std::string& id) const {
    spdlog::warn("{} was to make {}, which the content has lost", DataId(), id);
    // The id may be that of a recipe or of a product, as TryQueue files the payment under both.
    // Without a record nothing comes back.
    const auto paid = Slot().Paid.find(id);
    if (paid == Slot().Paid.end())
        return;
    for (const ItemPileState& ingredient : paid->second) {
        // An ingredient that the content has lost as well is skipped.
        if (ingredient.Item())
            InventoryManager::instance->Put(ingredient.ItemName, ingredient.Count, false);
    }
}

FarmFactoryState& FarmFactory::BuildingState() const {
    return static_cast<FarmFactoryState&>(State());
}

// The queue

ProductionResult FarmFactory::CanQueue(const cfg::Recipe& recipe) const {
    const ProductionResult result = CanMake(recipe);
    // A full queue outranks missing items, so nobody is asked to get ingredients for a recipe that
    // has no place. Other refusals from CanMake pass unchanged.
    const bool isOnOffer = result == ProductionResult::Done || result == ProductionResult::MissingItems;
    return isOnOffer && !Slot().HasFreeSlot() ? ProductionResult::QueueFull : result;
}

ProductionResult FarmFactory::TryQueue(const cfg::Recipe& recipe, const std::vector<ItemPileState>& bought) {
    SettleNow();
    if (const ProductionResult refusal = CanQueue(recipe); refusal != ProductionResult::Done)
        return refusal;

    InventoryManager::instance->Take(recipe.Content);
    FarmDeviceSlotState& slot = BuildingState().Slot;
    // The queue knows recipes by their own id, the running task only by its product. With both as
    // keys, RefundLost finds the ingredients even when the recipe itself is gone.
    slot.Paid[recipe.Id] = slot.Paid[recipe.Result.Id] = ItemPileState::Create(recipe.Content);
    slot.Queue.push_back(recipe.Id);
    // Asked before StartNextTask, which fills the empty place. If a task is running already, the
    // worker is sent later, by EndTask.
    const bool startsAtOnce = !Task();
    StartNextTask(TimeUtils::CurrentUnixTime());
    Changed();
    if (startsAtOnce)
        SendForIngredients();
    EventAggregator::instance->HandleDeviceRecipeDrop(this, recipe.Id, bought);
    EventAggregator::instance->HandleAnyProductionStarted(this, recipe.Id);
    return ProductionResult::Done;
}

int FarmFactory::NextSlotCost() const {
    return ProductionManager::instance->GetQueueSlotCost(Slot().CurrentQueueSlots);
}

ProductionResult FarmFactory::TryBuySlot() {
    if (!Slot().CanBuySlot())
        return ProductionResult::SoldOut;
    const cfg::Item& gems = InventoryManager::HardCurrency();
    // Read before the number of slots grows, since that number sets the price.
    const int cost = ProductionManager::instance->GetQueueSlotCost(Slot().CurrentQueueSlots, true);
    // A price of zero skips the payment. On failure nothing has changed yet.
    if (cost > 0 && !InventoryManager::instance->Take(gems, cost))
        return ProductionResult::CannotPay;

    ++BuildingState().Slot.CurrentQueueSlots;
    AnalyticsManager::instance->SpendCurrency(gems.Id, CurrencySource::BuyDeviceSlot, ToLower(DataId()), cost);
    Changed();
    EventAggregator::instance->HandleSlotBuy(this);
    return ProductionResult::Done;
}

void FarmFactory::ChangeTempSlotNumber(int delta) {
    FarmDeviceSlotState& slot = BuildingState().Slot;
    const int before = slot.TotalQueueSlots();
    // With a bonus of 1, a delta of -3 stops at 0. Listeners therefore get the difference of the
    // totals, not the delta asked for.
    slot.TempBonusSlots = std::max(slot.TempBonusSlots + delta, 0);
    OnSlotNumberChanged.Raise(slot.TotalQueueSlots() - before);
    OnChanged.Raise();
}

// The running task

const cfg::Item* FarmFactory::Product() const {
    // Null when nothing runs, but also when the content lacks the product; RepairQueue tells the
    // two apart by asking Task first.
    return Task() ? DB::instance->GameData.FindItem(Task()->DataId) : nullptr;
}

std::vector<TimerState*> FarmFactory::Timers() const {
    if (!Task() || !Task()->ProductionTimer)
        return {};
    return {&*Task()->ProductionTimer};
}

float FarmFactory::TimeLeft() const {
    return Task() ? Task()->ProductionTimer->Remaining() : 0;
}

float FarmFactory::Progress() const {
    // The timer of a blocked task runs on past its end, hence the limit.
    return Task() ? std::min(Task()->ProductionTimer->Progress(), 1.0f) : 0;
}

bool FarmFactory::IsBlocked() const {
    // A full table alone is no blockage: the running task must also be over.
    return Task() && FreeFinishedProductionSlots() < 1 && Task()->ProductionTimer->IsDone();
}

// Does nothing while a task runs or the queue is empty, so callers needn't ask first. The start
// may lie in the past, when time spent away is being caught up.
void FarmFactory::StartNextTask(int64_t start) {
    FarmDeviceSlotState& slot = BuildingState().Slot;
    if (!Task() && !slot.Queue.empty()) {
        const cfg::Recipe& recipe = DB::instance->GameData.GetRecipe(slot.Queue.front());
        slot.Queue.erase(slot.Queue.begin());
        slot.ActiveTaskController.Task = Make<ProductionItemState>();
        Task()->DataId = recipe.Result.Id;
        Task()->UniqueId = ProductionManager::instance->GetUniqueId();
        StartTimer(Task()->ProductionTimer.emplace(), start, static_cast<float>(recipe.MinimalProductionTime));
    }
}

Own<ProductionItemState> FarmFactory::EndTask(int64_t end) {
    // Needs a running task. Moving it out frees the place, without which StartNextTask would do
    // nothing.
    Own<ProductionItemState> task = std::exchange(BuildingState().Slot.ActiveTaskController.Task, {});
    task->IsDone = true;
    // The next task begins when this one ended. If that was an hour before the player's return,
    // the hour counts for it.
    StartNextTask(end);
    // Nobody needs to act out a task that was over before the player came back.
    if (TimeLeft() > 0)
        SendForIngredients();
    return task;
}

// HandleChanged keeps _wasBlocked, so a task's end is reported until the blockage has been noticed
// there, and not after.
int64_t FarmFactory::NextDue() const {
    // Only the player ends a blockage, but its beginning is news.
    return Task() && !_wasBlocked ? Task()->ProductionTimer->EndsAt() : TimerState::Never;
}

void FarmFactory::FinishDue(int64_t now) {
    // With two free places and three tasks of 60 seconds, the first begun at 0, a call at 200
    // finishes those due at 60 and 120. The third, due at 180, finds the table full and stays as
    // the blocked task.
    while (Task() && Task()->ProductionTimer->EndsAt() <= now && FreeFinishedProductionSlots() > 0) {
        // Read before EndTask, after which Product already speaks of the next task.
        const cfg::Item& product = *Product();
        const Own<ProductionItemState> task = EndTask(Task()->ProductionTimer->EndsAt());
        // While timers are locked, products go straight to the inventory, so this branch fills no
        // place on the table.
        if (ProductionManager::instance->IsProductionTimersLocked) {
            PutIntoInventory(product, 1);
            TellCompleted(*task, true);
            continue;
        }

        // A modifier replaces the default entirely and decides itself what to add.
        if (AddToStorageModifier)
            AddToStorageModifier(product.Id);
        else
            DefaultProductionAdd(product.Id);
        EventAggregator::instance->HandleDeviceProductionAdded(this);
        EventAggregator::instance->HandleFinishedProductionAdd(task.Get());
        OnResourcesReadyForCollect.Raise(GetWorker(), &product);
        OnProductionRefresh.Raise(false);
        TellCompleted(*task, false);
    }
}

void FarmFactory::TellCompleted(ProductionItemState& task, bool intoStorage) {
    EventAggregator::instance->HandleProductionComplete(&task, false, intoStorage);
    EventAggregator::instance->HandleFarmDeviceItemCompleted(this, &task);
}

int FarmFactory::SpeedupPrice() const {
    return SpeedupManager::GetPriceVisual(TimeLeft(), [this](int price) { return ProcessSpeedupPrice(price); });
}

Collected FarmFactory::TrySpeedup() {
    SettleNow();
    const cfg::Item* product = Product();
    if (!product)
        return {ProductionResult::NotRunning};
    if (!TryPaySpeedup(TimeLeft(), product->Id, SpeedUpTypes::FactoryProduction))
        return {ProductionResult::CannotPay};

    // Ended as of now, so the next task starts now and not at the time this one was due. The
    // product skips the table and needs no place there.
    const Own<ProductionItemState> task = EndTask(TimeUtils::CurrentUnixTime());
    const Collected collected = PutIntoInventory(*product, 1);
    Changed();
    TellCompleted(*task, true);
    EventAggregator::instance->HandleDeviceProductCollected(this, product);
    return collected;
}

ProductionResult FarmFactory::TryCancelTask() {
    SettleNow();
    if (!Task())
        return ProductionResult::NotRunning;
    const Own<ProductionItemState> task = EndTask(TimeUtils::CurrentUnixTime());
    // The task knows only its product, so the recipe is looked up from that. If none is found, the
    // task still ends, but nothing comes back.
    if (const cfg::Recipe* recipe = ProductionManager::FindRecipeFor(task->DataId)) {
        for (const cfg::ItemPile& ingredient : recipe->Content)
            InventoryManager::instance->Put(ingredient);
    }
    Changed();
    EventAggregator::instance->HandleProductionTaskCancelled(task->UniqueId);
    return ProductionResult::Done;
}

std::map<std::string, std::vector<float>> FarmFactory::GetProductionTimes() const {
    if (!HasWorker() || !Task())
        return {};
    float seconds = TimeLeft();
    std::map<std::string, std::vector<float>> times{{Task()->DataId, {seconds}}};
    // Times add up along the queue: with 30 seconds left and recipes of 60 and 90 at a worker
    // factor of 1, the results are 30, 90 and 180. Equal products share one list.
    for (const std::string& id : Slot().Queue) {
        if (const cfg::Recipe* recipe = DB::instance->GameData.FindRecipe(id))
            times[recipe->Result.Id].push_back(seconds += recipe->MinimalProductionTime * WorkerTimeMod());
    }
    return times;
}

// The table

std::vector<std::string> FarmFactory::FinishedProducts() const {
    std::vector<std::string> items;
    for (const FinishedProductWrapper& place : Table())
        items.push_back(place.ItemId);
    return items;
}

int FarmFactory::FinishedProductionMaxCount() const {
    return Data().FactoryData->FinishedProductionMaxCount;
}

int FarmFactory::FreeFinishedProductionSlots() const {
    // Counts places, not pieces: a place that holds several still takes one.
    return FinishedProductionMaxCount() - static_cast<int>(Table().size());
}

void FarmFactory::DefaultProductionAdd(const std::string& id) {
    BuildingState().ProductWrappers.push_back({1, id});
}

Collected FarmFactory::TryCollect(int index) {
    SettleNow();
    if (index < 0 || index >= std::ssize(Table()))
        return {ProductionResult::NothingReady};
    // A copy, because the place is erased before its product is handed over.
    const FinishedProductWrapper product = Table()[index];
    if (InventoryManager::instance->FreeSpace() < SpaceTakenBy(product))
        return {ProductionResult::StorageFull};

    // The time in which the factory stood still is no head start for the next task.
    if (IsBlocked())
        Task()->ProductionTimer->TrimElapsedTime();
    // Erased only after the question of a blockage, which would be answered with no once a place
    // is free.
    BuildingState().ProductWrappers.erase(Table().begin() + index);
    const Collected collected = PutIntoInventory(*product.Item(), product.Count);
    OnProductionRefresh.Raise(true);
    Changed();
    for (int piece = 0; piece < product.Count; ++piece)
        EventAggregator::instance->HandleDeviceProductCollected(this, product.Item());
    return collected;
}

Collected FarmFactory::TryCollect(const cfg::Item& item) {
    SettleNow();
    const auto place = std::ranges::find(Table(), item.Id, &FinishedProductWrapper::ItemId);
    // If the item isn't on the table, the index equals the table's size and the other overload
    // answers NothingReady.
    return TryCollect(static_cast<int>(place - Table().begin()));
}

Collected FarmFactory::TryCollectAll() {
    SettleNow();
    const std::vector<std::string> table = FinishedProducts();
    std::vector<std::string> order = table;
    // Sorting by first appearance brings equal products together: A, B, A becomes A, A, B. The
    // search runs in a copy, as the list being sorted is in motion.
    std::ranges::stable_sort(order, {}, [&](const std::string& id) { return std::ranges::find(table, id); });

    // Goes by id, since each collected place shifts the indices of those behind it.
    return CollectEach(order, [this](const std::string& id) { return TryCollect(DB::instance->GameData.GetItem(id)); });
}

// The worker

void FarmFactory::HandleStaffChanged() {
    BuildingState().Slot.ActiveTaskController.WorkerId = GetWorker() ? GetWorker()->WorkerId() : -1;
}

void FarmFactory::HandleChanged() {
    // Saves list the products a second time.
    BuildingState().FinishedProducts = FinishedProducts();
    const bool isBlocked = IsBlocked();
    // The new value is stored before the event goes out, and the event is raised only on a change.
    if (std::exchange(_wasBlocked, isBlocked) != isBlocked)
        EventAggregator::instance->HandleBlockedStatusChanged(this, isBlocked);
    // The worker gets new orders only when production starts or stops, not on each change.
    if (std::exchange(_wasProducing, IsProducing()) != IsProducing()) {
        DirectWorker();
        ProductionManager::instance->RecountIdleWorkers();
    }
}

void FarmFactory::DirectWorker() const {
    // Relies on IsProducing being true only with a worker present.
    if (IsProducing())
        GetWorker()->MoveToTargetAndWork();
    else if (GetWorker())
        GetWorker()->MoveToTargetBuilding();
}

void FarmFactory::SendForIngredients() const {
    // Without a task, a recipe for its product or a worker, nobody is sent.
    const cfg::Recipe* recipe = Task() ? ProductionManager::FindRecipeFor(Task()->DataId) : nullptr;
    if (recipe && GetWorker())
        GetWorker()->BringFromBarn(recipe->Content);
}

}  // namespace game
