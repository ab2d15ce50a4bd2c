/*
 * Chooses what the worker of one field does next: harvest ripe cells first, then tend growing
 * ones, then wait. TrySetWorkerTask makes the choice, both when called from outside and at the end
 * of each job, so it leaves a job alone that is still worth doing. Work and Waiting carry the
 * choice out, and the rest flag they share decides when a new round of tending may begin.
 */
#include "game/production/field/FieldWorkerAnimator.h"

#include <algorithm>

#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/IWorkerView.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/models/FarmField.h"

namespace game {

void FieldWorkerAnimator::SetWorker(FarmWorker* worker, bool hasPerk) {
    // This comes before the fields change, so that the former worker is the one whose perk is
    // switched off.
    ShowPerk(false);
    _worker = worker;
    _hasPerk = hasPerk;
    _status = WorkerStatus::Empty;
    _targetCell = nullptr;
}

void FieldWorkerAnimator::TrySetWorkerTask() {
    if (!_worker)
        return;
    const FarmFieldCellView* target = TargetCell();
    if (target && _status == WorkerStatus::Harvesting && target->State().IsReadyToHarvest())
        return;
    const auto ripe = std::ranges::find_if(_cells, &FarmFieldCellState::IsReadyToHarvest, &FarmFieldCellView::State);
    if (ripe != _cells.end())
        return Work(**ripe, WorkerStatus::Harvesting, HarvestTime);

    if (target && target->State().IsGrowing())
        return;
    // Waiting is entered once, since entering it at each call would start the rest anew each time.
    if (FarmFieldCellView* cell = TakeCellToCultivate())
        Work(*cell, WorkerStatus::Cultivating, CultivateTime);
    else if (_status != WorkerStatus::Waiting)
        Waiting();
}

FarmFieldCellView* FieldWorkerAnimator::TakeCellToCultivate() {
    const auto isGrowing = [](const FarmFieldCellView* cell) { return cell->State().IsGrowing(); };
    // Queued cells that no longer grow are dropped. After a rest the queue is refilled: with 0, 1
    // and 2 growing, he takes 0 now and keeps 1 and 2 for later.
    std::erase_if(_cellToCultivate, std::not_fn(isGrowing));
    if (_cellToCultivate.empty() && _isRested)
        std::ranges::copy_if(_cells, std::back_inserter(_cellToCultivate), isGrowing);
    if (_cellToCultivate.empty())
        return nullptr;
    FarmFieldCellView* cell = _cellToCultivate.front();
    _cellToCultivate.pop_front();
    return cell;
}

void FieldWorkerAnimator::Work(FarmFieldCellView& cell, WorkerStatus status, float seconds) {
    const auto command = std::make_shared<bool>();
    _command = command;
    _targetCell = &cell;
    _status = status;
    _rest.Cancel();
    // After a harvest he may start tending at once; after tending, an empty queue means a rest
    // first.
    _isRested = status == WorkerStatus::Harvesting;

    _worker->ClearActiveCommandsQueue(false, false);
    ShowPerk(true);
    _worker->MoveToAndPlayAnim(cell.TransformTarget, _hasPerk ? "work_shovel_02" : "work_shovel", seconds,
                               {this, [this, command] { HandleWorkDone(); }});
}

void FieldWorkerAnimator::HandleWorkDone() {
    ShowPerk(false);
    // The target is let go before the next choice, or a tended cell that still grows would pass
    // for work in hand and he would get no new task.
    const FarmFieldCellView* cell = std::exchange(_targetCell, nullptr);
    if (cell && _status == WorkerStatus::Harvesting)
        cell->Field().Harvest(cell->Index());
    TrySetWorkerTask();
}

void FieldWorkerAnimator::Waiting() {
    ShowPerk(false);
    _targetCell = nullptr;
    _isRested = false;
    _rest = DelayedCall(this, TimeToIdle, [this] { _isRested = true; });
    // One who has just come is on his way to his place already.
    if (std::exchange(_status, WorkerStatus::Waiting) == WorkerStatus::Empty)
        return;
    _worker->ClearActiveCommandsQueue(false, false);
    _worker->MoveToTargetAndWork();
}

void FieldWorkerAnimator::ShowPerk(bool isOn) {
    if (_worker && _hasPerk)
        _worker->View().TogglePerk(isOn);
}

}  // namespace game
