#pragma once

#include "game/player/state/ProductionStates.h"
#include "game/production/ProductionObjectBase.h"

namespace game {

/// Cells in which crops grow while somebody works here. A cell is bought, sown, ripens, is harvested by the worker and
/// collected by the player. Cells go by their index; an operation refuses one that the field doesn't have.
class FarmField : public ProductionObjectBase {
public:
    /// Seconds after which a ripe crop counts as harvested, even if nobody was seen to harvest it.
    static constexpr int HarvestsItselfAfter = 45;

    /// Tells who runs the field from now on; null for nobody.
    Event<FarmWorker*> OnFieldWorkerChanged;
    // These three tell the index of a cell, whose state is the new one already.
    Event<int> OnCellSeeded;
    Event<int> OnCompleteProduction;  ///< its crop was collected, and it is empty
    Event<int> OnCellUnlocked;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;

    FarmFieldState& FieldState() const;
    int CellsCount() const;
    FarmFieldCellState& Cell(int cell) const { return *FieldState().Cells.at(cell); }
    /// The first cell that can be sown; -1 for none.
    int GetFreeCell() const;

    /// Takes the recipe's ingredients and sows the cell. A missing worker is told as `NoWorker` once in two seconds,
    /// and in between as `AlreadyTold`.
    ProductionResult TryStartNew(const cfg::Recipe& recipe, int cell);
    /// Marks a ripe crop as cut by the worker, so that the player can collect it. Any other cell stays as it is.
    void Harvest(int cell);
    Collected TryCollect(int cell);
    Collected TryCollectAll() override;
    /// Pays to finish a growing crop, which goes straight into the storage, however full that is.
    Collected TrySpeedup(int cell);

    int UnlockedCellsCount() const;
    int LockedCellsCount() const { return CellsCount() - UnlockedCellsCount(); }
    /// The cell that is sold next, as they are sold in their order; -1 when all are sold.
    int GetCellToUnlock() const;
    /// The price of the next cell. Null where none is for sale.
    const cfg::ItemPile* GetCellPrice() const;
    ProductionResult TryBuyCell();

    std::vector<std::string> FinishedProducts() const override;
    int FinishedProductionMaxCount() const override { return UnlockedCellsCount(); }
    int FreeFinishedProductionSlots() const override;
    std::map<std::string, std::vector<float>> GetProductionTimes() const override;
    int MaxWorkersCount() const override;
    bool HasWork() const override;

protected:
    std::vector<TimerState*> Timers() const override;
    int64_t NextDue() const override;
    void FinishDue(int64_t now) override;
    void HandleStaffChanged() override;

private:
    using CellTest = bool (FarmFieldCellState::*)() const;

    /// Whether the field has the cell, and it passes the test.
    bool Is(int cell, CellTest test) const;
    void MarkHarvested(int cell);
    Collected Collect(int cell);

    int64_t _lastNoWorkerSecond = 0;
};

}  // namespace game
