#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "game/Game.h"
#include "game/people/figures/AnimationType.h"

namespace game {

class CharacterAnimationsBase;
class NavMeshWalker;

/// What the views of workers and heroes share: a figure that plays clips and walks. Its node also carries a
/// `NavMeshWalker`.
class FigureView : public Component {
public:
    FigureView();
    ~FigureView() override;

    NavMeshWalker& Walker() const;

    void SetState(AnimationType type);
    /// Plays a clip in a loop until the next state.
    void PlayAnimationForced(std::string_view animation);
    void UpdateAnimationSpeed(float speed);
    /// The name of the clip that the figure plays.
    std::string GetClip() const;

    void Walk(float speed, Vec3 toPosition);
    void UpdateSpeed(float speed, bool walk);

    /// Has the person wave every few seconds.
    void StartCapturingAttention();
    void StopCaptureTheAttention() { _attention.Cancel(); }

protected:
    void Created() override;

    Ref<NavMeshWalker> _walker;
    /// Null until the figure is dressed.
    Own<CharacterAnimationsBase> _characterAnimations;
    /// What the person did before a pause.
    AnimationType _storedAnimation = AnimationType::None;

private:
    PendingCall _attention;
};

}  // namespace game
