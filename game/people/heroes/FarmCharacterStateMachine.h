#pragma once

#include "game/people/CommandQueue.h"

namespace game {

class FarmCharacterView;

enum class FarmCharacterState { None, Idle, Walk, Run, LookAt, WaitWithAnim };

/// Carries out a character's commands. A look lasts one frame, a wait its time, and the others until he stands at his
/// target.
class FarmCharacterStateMachine final : public CommandQueue<FarmCharacterState> {
public:
    explicit FarmCharacterStateMachine(FarmCharacterView& view) : _view(view) {}

private:
    void OnEnterState(FarmCharacterState state) override;
    bool HasEnded(FarmCharacterState state) override;
    void OnLeaveState(FarmCharacterState state) override;

    /// Where the current command leads. Empty if the node that it named is gone.
    std::optional<Vec3> Target() const;

    FarmCharacterView& _view;
};

}  // namespace game
