/*
 * Turns a worker's queued commands into calls on his view, and decides when each has ended.
 * Entering a state starts its show, HasEnded watches for the wait or the walk to finish, and
 * leaving clears up what the next command should not inherit.
 */
#include "game/people/workers/FarmWorkerStateMachine.h"

#include "engine/scene/Node.h"
#include "game/core/EventAggregator.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/IWorkerView.h"

namespace game {

void FarmWorkerStateMachine::OnEnterState(FarmWorkerState state) {
    IWorkerView& view = _worker.View();
    const WorkerStateData& data = CurrentData();
    switch (state) {
        case FarmWorkerState::None: break;
        case FarmWorkerState::Idle: view.Idle(); break;
        case FarmWorkerState::Work: view.Work(); break;
        case FarmWorkerState::Move:
            // A node wins over a point. Its position is read once, at the start, so he does not
            // follow a node that moves later.
            if (data.transform)
                view.Run(data.transform->Position(), data.sprite, data.animation);
            else if (data.targetPosition)
                view.Run(*data.targetPosition, {}, data.animation);
            break;
        case FarmWorkerState::WaitWithAnim:
            if (!data.animation.empty())
                view.PlayAnimationForced(data.animation);
            if (!data.sprite.empty())
                view.ShowDeliveryOrb(data.sprite);
            break;
    }
}

bool FarmWorkerStateMachine::HasEnded(FarmWorkerState state) {
    // A wait ends by time alone; where he stands does not matter.
    if (state == FarmWorkerState::WaitWithAnim)
        return HasWaited();
    if (!_worker.IsReachTarget())
        return false;
    if (state == FarmWorkerState::Idle)
        EventAggregator::instance->HandleWorkerTargetReached(&_worker);
    return true;
}

// Stops the working pose and hides the held-up icon, which would otherwise outlast their commands.
void FarmWorkerStateMachine::OnLeaveState(FarmWorkerState state) {
    if (state == FarmWorkerState::Work)
        _worker.View().Idle();
    else if (state == FarmWorkerState::WaitWithAnim)
        _worker.View().DisableDeliveryOrb();
}

}  // namespace game
