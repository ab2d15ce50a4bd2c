#pragma once

#include "game/player/state/ProductionStates.h"
#include "game/production/ProductionObjectBase.h"

namespace game {

/// Cells in which crops grow while somebody works here. A cell is bought, sown, ripens, is harvested by the worker and
/// collected by the player. Cells go by their index; an operation refuses one that the field doesn't have.
class FarmField : public ProductionObjectBase {
public:
    /// A ripe crop counts as harvested after so many seconds, also where nobody was seen to do it.
    static constexpr int HarvestsItselfAfter = 45;

    /// With the worker who runs the field now, or none.
    Event<FarmWorker*> OnFieldWorkerChanged;
    // With the cell, whose state is the new one already.
    Event<int> OnCellSeeded;
    Event<int> OnCellHarvested;
    Event<int> OnCompleteProduction;  ///< collected, and empty again
    Event<int> OnCellUnlocked;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;

    FarmFieldState& FieldState() const;
    int CellsCount() const;
    FarmFieldCellState& Cell(int cell) const { return *FieldState().Cells.at(cell); }
    /// The first that can be sown; -1 for none.
    int GetFreeCell() const;

    /// Takes the ingredients. `NoWorker` is said once in two seconds, and `AlreadyTold` in between.
    ProductionResult TryStartNew(const cfg::Recipe& recipe, int cell);
    /// The worker has cut a ripe crop. Does nothing to any other.
    void Harvest(int cell);
    Collected TryCollect(int cell);
    /// Pays, and a growing crop goes straight into the storage, however full that is.
    Collected TrySpeedup(int cell);

    int UnlockedCellsCount() const;
    int LockedCellsCount() const { return CellsCount() - UnlockedCellsCount(); }
    /// Cells are bought in their order; -1 when all are.
    int GetCellToUnlock() const;
    /// None where no cell is for sale.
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

    /// False for a cell that the field doesn't have.
    bool Is(int cell, CellTest test) const;
    void MarkHarvested(int cell);
    Collected Collect(int cell);

    int64_t _lastNoWorkerSecond = 0;
};

}  // namespace game
