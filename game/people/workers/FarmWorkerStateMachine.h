#pragma once

#include "game/people/CommandQueue.h"

namespace game {

class FarmWorker;

enum class FarmWorkerState { None, Idle, Work, Move, WaitWithAnim };

/// Carries out a worker's commands. All but a wait end when he stands at his target, so `Idle` and `Work` mostly last
/// one frame; what they show stays until the next command.
class FarmWorkerStateMachine final : public CommandQueue<FarmWorkerState> {
public:
    explicit FarmWorkerStateMachine(FarmWorker& worker) : _worker(worker) {}

private:
    void OnEnterState(FarmWorkerState state) override;
    bool HasEnded(FarmWorkerState state) override;
    void OnLeaveState(FarmWorkerState state) override;

    FarmWorker& _worker;
};

}  // namespace game
