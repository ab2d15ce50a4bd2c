/*
 * Moves each cell through its round: sown by `TryStartNew`, ripe when its timer ends, marked
 * `Harvested` by `Harvest` or by `FinishDue`, then emptied by `Collect` and ready to be sown
 * again. Nearly all state lives in the saved cells; the field itself adds only the second of its
 * last complaint about a missing worker. `NextDue` and `FinishDue` give the base class the moments
 * at which unharvested crops have waited long enough. Sowing, collecting and speeding up settle
 * first, then run their checks, and change the state only once nothing can refuse any more.
 */
#include "game/production/models/FarmField.h"

#include <algorithm>
#include <ranges>

#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/people/workers/FarmWorker.h"

namespace game {
namespace {

// Compared with `<=` in whole seconds: after a `NoWorker` at second 100, the tries up to second
// 102 get `AlreadyTold`, and one at 103 is told again.
constexpr int64_t NoWorkerSilenceSeconds = 2;

// True for a growing crop as well as for a ripe one that nobody has cut yet.
bool AwaitsHarvest(const FarmFieldCellState& cell) {
    return !cell.Harvested && cell.CurrentRecipe();
}

/// When a crop harvests itself, if the player hasn't come by then.
int64_t HarvestDue(const FarmFieldCellState& cell) {
    // Times are in milliseconds, so a crop that is ripe at 1,000,000 harvests itself at 1,045,000.
    // `Never` is passed on as it is, since with the wait added it would no longer be the value
    // that stands for no due time.
    const int64_t ripe = cell.ProductionTimer.EndsAt();
    return AwaitsHarvest(cell) && ripe != TimerState::Never ? ripe + FarmField::HarvestsItselfAfter * 1000
                                                            : TimerState::Never;
}

}  // namespace

void FarmField::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    ProductionObjectBase::Initialize(state, data);
    // The content may have given the field more cells since it was saved.
    while (FieldState().Cells.size() < data.FieldData->FieldCells.size())
        FieldState().Cells.push_back(Make<FarmFieldCellState>());
    // This has to follow the filling up above, because `CellsCount` is limited by the saved cells.
    // Both flags are only ever switched on here, so bought cells stay unlocked whatever the start
    // count is. Crops that ripened before loading become collectable without a call to
    // `HandleFieldCellReady`.
    for (int index = 0; index < CellsCount(); ++index) {
        FarmFieldCellState& cell = Cell(index);
        cell.Unlocked |= index < data.FieldData->StartCellsCount;
        cell.Harvested |= cell.IsReadyToHarvest();
    }
}

FarmFieldState& FarmField::FieldState() const {
    return static_cast<FarmFieldState&>(State());
}

int FarmField::CellsCount() const {
    // A save can hold more cells than the content now describes. With 8 saved and 6 described,
    // indexes 0 to 5 are valid, and the other two stay in the save untouched by index.
    return static_cast<int>(std::min(FieldState().Cells.size(), Data().FieldData->FieldCells.size()));
}

// The range is tested first, because `Cell` throws for an index that doesn't exist. Callers can
// thus pass any number, including -1.
bool FarmField::Is(int cell, CellTest test) const {
    return cell >= 0 && cell < CellsCount() && (Cell(cell).*test)();
}

int FarmField::GetFreeCell() const {
    for (int cell = 0; cell < CellsCount(); ++cell) {
        if (Cell(cell).IsReadyToSeed())
            return cell;
    }
    return -1;
}

// Sowing and growing

ProductionResult FarmField::TryStartNew(const cfg::Recipe& recipe, int cell) {
    SettleNow();
    if (!HasWorker()) {
        const int64_t second = TimeUtils::CurrentUnixTimeSeconds();
        // The stored second isn't renewed by a silenced try, so steady tapping can't put off the
        // next `NoWorker` for good.
        if (std::abs(second - _lastNoWorkerSecond) <= NoWorkerSilenceSeconds)
            return ProductionResult::AlreadyTold;
        _lastNoWorkerSecond = second;
        return ProductionResult::NoWorker;
    }
    if (!Is(cell, &FarmFieldCellState::IsReadyToSeed))
        return ProductionResult::CellNotFree;
    if (const ProductionResult refusal = CanMake(recipe); refusal != ProductionResult::Done)
        return refusal;

    // Nothing refuses from here on, so any new check belongs above this line; further down it
    // would leave a sown cell behind a failed call. Listeners are told last and find the crop in
    // place and the ingredients taken.
    Cell(cell).Clear();
    Cell(cell).StartNew(recipe.Id, WorkerTimeMod());
    InventoryManager::instance->Take(recipe.Content);
    OnCellSeeded.Raise(cell);
    Changed();
    EventAggregator& hub = *EventAggregator::instance;
    hub.HandleFieldPlant(this, &recipe);
    hub.HandleFieldProductionAdd(&FieldState());
    hub.HandleAnyProductionStarted(this, recipe.Id);
    return ProductionResult::Done;
}

std::vector<TimerState*> FarmField::Timers() const {
    std::vector<TimerState*> timers;
    for (const auto& cell : FieldState().Cells) {
        if (AwaitsHarvest(*cell))
            timers.push_back(&cell->ProductionTimer);
    }
    return timers;
}

// The earliest moment wins: crops ripe at 10,000 and 60,000 give 55,000. Without any crop waiting,
// the result stays `Never`.
int64_t FarmField::NextDue() const {
    int64_t due = TimerState::Never;
    for (int cell = 0; cell < CellsCount(); ++cell)
        due = std::min(due, HarvestDue(Cell(cell)));
    return due;
}

void FarmField::FinishDue(int64_t now) {
    for (int cell = 0; cell < CellsCount(); ++cell) {
        if (HarvestDue(Cell(cell)) <= now)
            MarkHarvested(cell);
    }
}

bool FarmField::HasWork() const {
    return std::ranges::any_of(FieldState().Cells, [](const auto& cell) { return cell->IsGrowing(); });
}

std::map<std::string, std::vector<float>> FarmField::GetProductionTimes() const {
    std::map<std::string, std::vector<float>> times;
    // Cells with the same crop share one entry, which lists a time for each of them. Without a
    // worker the map stays empty.
    for (const auto& cell : FieldState().Cells) {
        if (HasWorker() && cell->IsGrowing())
            times[cell->CurrentRecipe()->Result.Id].push_back(cell->TimeLeft());
    }
    return times;
}

// Harvesting and collecting

void FarmField::Harvest(int cell) {
    if (!Is(cell, &FarmFieldCellState::IsReadyToHarvest))
        return;
    MarkHarvested(cell);
    Changed();
}

// Shared by the worker's cut and the automatic one. It doesn't call `Changed`; `Harvest` does that
// itself.
void FarmField::MarkHarvested(int cell) {
    Cell(cell).Harvested = true;
    EventAggregator::instance->HandleFieldCellReady(this, cell);
}

Collected FarmField::TryCollect(int cell) {
    SettleNow();
    if (!Is(cell, &FarmFieldCellState::IsReadyCollect))
        return {ProductionResult::NothingReady};
    // Room for one is enough, as `Collect` puts in exactly one crop.
    if (InventoryManager::instance->FreeSpace() < 1)
        return {ProductionResult::StorageFull};
    return Collect(cell);
}

Collected FarmField::TryCollectAll() {
    return CollectEach(std::views::iota(0, CellsCount()), [this](int cell) { return TryCollect(cell); });
}

Collected FarmField::TrySpeedup(int cell) {
    SettleNow();
    if (!Is(cell, &FarmFieldCellState::IsGrowing))
        return {ProductionResult::NotRunning};
    if (!TryPaySpeedup(Cell(cell).TimeLeft(), Cell(cell).CurrentRecipe()->Result.Id, SpeedUpTypes::FieldProduction))
        return {ProductionResult::CannotPay};

    // Goes past `TryCollect` and its test for free space, which is why a paid crop is delivered
    // even into a full storage.
    const Collected collected = Collect(cell);
    EventAggregator::instance->HandleFieldCellSpeedup(this, cell);
    return collected;
}

Collected FarmField::Collect(int cell) {
    // The crop must be looked up before `Clear`, which takes the recipe out of the cell. Callers
    // have to make sure that there is a recipe.
    const cfg::Item& crop = *Cell(cell).CurrentRecipe()->Result;
    Cell(cell).Clear();
    const Collected collected = PutIntoInventory(crop, 1);
    OnCompleteProduction.Raise(cell);
    Changed();
    EventAggregator::instance->HandleFieldCollected(this, cell, &crop);
    return collected;
}

std::vector<std::string> FarmField::FinishedProducts() const {
    std::vector<std::string> crops;
    for (int cell = 0; cell < CellsCount(); ++cell) {
        if (Cell(cell).IsReadyCollect())
            crops.push_back(Cell(cell).CurrentRecipe()->Result.Id);
    }
    return crops;
}

int FarmField::FreeFinishedProductionSlots() const {
    return static_cast<int>(
        std::ranges::count_if(FieldState().Cells, [](const auto& cell) { return cell->IsReadyToSeed(); }));
}

// More cells

int FarmField::UnlockedCellsCount() const {
    // Counts only cells within `CellsCount`, so that `LockedCellsCount` can't become negative when
    // the save has surplus cells.
    const auto cells = FieldState().Cells.begin();
    return static_cast<int>(
        std::count_if(cells, cells + CellsCount(), [](const auto& cell) { return cell->Unlocked; }));
}

int FarmField::GetCellToUnlock() const {
    for (int cell = 0; cell < CellsCount(); ++cell) {
        if (!Cell(cell).Unlocked)
            return cell;
    }
    return -1;
}

const cfg::ItemPile* FarmField::GetCellPrice() const {
    // Start cells were not bought, so they don't count towards the price step: with 3 start cells
    // and 5 unlocked, the price at index 2 applies.
    return LockedCellsCount() > 0 ? GetSlotBuyPrice(UnlockedCellsCount() - Data().FieldData->StartCellsCount) : nullptr;
}

ProductionResult FarmField::TryBuyCell() {
    const int cell = GetCellToUnlock();
    const ProductionResult result =
        TryPay(GetCellPrice(), CurrencySource::BuyFieldCell, Data().FieldData->FieldCellItem.Id);
    // With all cells sold, `cell` is -1 and the price null. The index is used below only after
    // `Done`, so this relies on `TryPay` refusing a null price.
    if (result != ProductionResult::Done)
        return result;

    Cell(cell).Unlocked = true;
    OnCellUnlocked.Raise(cell);
    Changed();
    EventAggregator::instance->HandleFieldCellUnlock(this, cell);
    return result;
}

// The workers

int FarmField::MaxWorkersCount() const {
    return Data().FieldData->WorkersCount;
}

void FarmField::HandleStaffChanged() {
    std::vector<FarmFieldWorkerSlotState>& slots = FieldState().WorkerSlots;
    // The slots are rebuilt from blank ones, so the id of a worker who has left doesn't linger.
    slots.assign(MaxWorkersCount(), {});
    for (int slot = 0; slot < MaxWorkersCount(); ++slot) {
        if (const FarmWorker* worker = GetWorker(slot))
            slots[slot].WorkerId = worker->WorkerId();
    }
    OnFieldWorkerChanged.Raise(GetWorker());
}

}  // namespace game
