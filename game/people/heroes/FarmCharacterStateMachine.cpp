/*
 * Translates a character's commands into calls on his view: one hook starts a command when its
 * state is entered, one tells whether it is over, and one tidies up on leaving. Targets, the
 * carried sprite and the animation name come from the current command's data. Nothing about
 * progress is kept here, as the walker itself is asked whether he has arrived.
 */
#include "game/people/heroes/FarmCharacterStateMachine.h"

#include "game/people/heroes/FarmCharacterView.h"
#include "game/people/walking/NavMeshWalker.h"

namespace game {
namespace {

// An unknown or empty name gives None, which leaves the choice to FarmCharacterView::Run(): it
// then goes by the sprite.
AnimationType RunTypeOf(std::string_view gait) {
    constexpr std::pair<std::string_view, AnimationType> RunTypes[] = {
        {"feed", AnimationType::RunFeed},
        {"run", AnimationType::RunEmpty},
        {"walk", AnimationType::Walking},
    };
    const auto* known = std::ranges::find(RunTypes, gait, &std::pair<std::string_view, AnimationType>::first);
    return known != std::end(RunTypes) ? known->second : AnimationType::None;
}

}  // namespace

// A node takes precedence over a fixed point. Its position is read once, on entering the state, so
// a node that moves later is not followed.
std::optional<Vec3> FarmCharacterStateMachine::Target() const {
    const WorkerStateData& data = CurrentData();
    return data.transform ? data.transform->Position() : data.targetPosition;
}

void FarmCharacterStateMachine::OnEnterState(FarmCharacterState state) {
    const WorkerStateData& data = CurrentData();
    switch (state) {
        case FarmCharacterState::None: break;
        case FarmCharacterState::Idle: _view.Idle(); break;
        case FarmCharacterState::Walk:
        case FarmCharacterState::Run:
            if (const auto target = Target())
                _view.Run(*target, data.sprite, RunTypeOf(data.animation));
            break;
        case FarmCharacterState::LookAt:
            if (const auto target = Target())
                _view.Walker().LookAt(*target);
            break;
        case FarmCharacterState::WaitWithAnim:
            if (!data.animation.empty())
                _view.PlayAnimationForced(data.animation);
            break;
    }
}

bool FarmCharacterStateMachine::HasEnded(FarmCharacterState state) {
    if (state == FarmCharacterState::WaitWithAnim)
        return HasWaited();
    return state == FarmCharacterState::LookAt || _view.Walker().IsReachTarget();
}

void FarmCharacterStateMachine::OnLeaveState(FarmCharacterState state) {
    // Nobody ends a stroll with his back to the player.
    if (state == FarmCharacterState::Walk)
        _view.Walker().FaceCamera();
}

}  // namespace game
