#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "engine/core/Object.h"
#include "engine/time/Clock.h"
#include "game/Game.h"
#include "game/core/EventPayloads.h"

namespace game {

/// Walks a field's worker from cell to cell: he harvests what is ripe, else tends what grows, and rests between rounds.
class FieldWorkerAnimator : public Object {
public:
    enum class WorkerStatus { Empty, Waiting, Cultivating, Harvesting };

    /// Seconds.
    static constexpr float TimeToIdle = 6, HarvestTime = 2, CultivateTime = 5;

    /// The cells outlive it.
    explicit FieldWorkerAnimator(std::vector<FarmFieldCellView*> cells) : _cells(std::move(cells)) {}

    /// With none for a worker who has left. He starts afresh.
    void SetWorker(FarmWorker* worker, bool hasPerk);
    /// One that was just sown is not left for the next round.
    void AddCellToCultivate(FarmFieldCellView& cell) { _cellToCultivate.push_back(&cell); }
    /// Gives him what is most urgent, unless he is at that already.
    void TrySetWorkerTask();

    WorkerStatus Status() const { return _status; }
    /// None while he waits.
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
    /// Held by the worker's command: anybody may drop that, and its completion then never comes.
    std::weak_ptr<void> _command;
    PendingCall _rest;
    bool _isRested = true;
};

}  // namespace game
