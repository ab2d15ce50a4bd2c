#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "engine/core/Object.h"
#include "engine/time/Clock.h"
#include "game/Game.h"
#include "game/core/EventPayloads.h"

namespace game {

/// Walks a field's worker from cell to cell: the worker harvests what is ripe, else tends what grows, and rests between
/// rounds.
class FieldWorkerAnimator : public Object {
public:
    enum class WorkerStatus { Empty, Waiting, Cultivating, Harvesting };

    /// How long, in seconds, the worker rests, harvests a cell and tends one.
    static constexpr float TimeToIdle = 6, HarvestTime = 2, CultivateTime = 5;

    /// The cells must outlive it.
    explicit FieldWorkerAnimator(std::vector<FarmFieldCellView*> cells) : _cells(std::move(cells)) {}

    /// Gives the field another worker, who starts afresh; null for none. One with a perk for the field works with a
    /// better tool.
    void SetWorker(FarmWorker* worker, bool hasPerk);
    /// Has the worker tend a newly sown cell in this round, not in the next.
    void AddCellToCultivate(FarmFieldCellView& cell) { _cellToCultivate.push_back(&cell); }
    /// Gives the worker the most urgent work, unless that is being done already.
    void TrySetWorkerTask();

    WorkerStatus Status() const { return _status; }
    /// The cell that the worker is walking to or working on. Null while the worker rests.
    FarmFieldCellView* TargetCell() const { return _command.expired() ? nullptr : _targetCell; }

private:
    FarmFieldCellView* TakeCellToCultivate();
    void Work(FarmFieldCellView& cell, WorkerStatus status, float seconds);
    void HandleWorkDone();
    void Waiting();
    void ShowPerk(bool isOn);

    std::vector<FarmFieldCellView*> _cells;
    std::deque<FarmFieldCellView*> _cellToCultivate;
    Ref<FarmWorker> _worker;
    bool _hasPerk = false;
    WorkerStatus _status = WorkerStatus::Empty;
    FarmFieldCellView* _targetCell = nullptr;
    /// Alive as long as the worker has the command. Anybody may drop that, and then its completion never comes.
    std::weak_ptr<void> _command;
    PendingCall _rest;
    bool _isRested = true;
};

}  // namespace game
