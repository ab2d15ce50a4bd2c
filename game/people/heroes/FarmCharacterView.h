#pragma once

#include <string_view>

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "game/people/figures/AnimationType.h"

namespace cfg {
struct ChibiCharacter;
}

namespace game {

class CharacterAnimationsBase;
class NavMeshWalker;

/// A hero or a character of the story as the player sees him. Its node also carries a `NavMeshWalker`.
class FarmCharacterView : public Component {
public:
    FarmCharacterView();
    ~FarmCharacterView() override;

    /// Dresses the figure.
    void Init(const cfg::ChibiCharacter& look);
    NavMeshWalker& Walker() const;

    /// Both end a walk that nobody waits for any more.
    void Idle() { Stand(AnimationType::Idle); }
    void AttentionIdle() { Stand(AnimationType::Attention); }
    void SetState(AnimationType type);
    /// It loops until the next state.
    void PlayAnimationForced(std::string_view animation);
    void UpdateAnimationSpeed(float speed);
    /// The name of the clip that the figure plays.
    std::string GetClip() const;

    /// With `None` he runs, and carries a crate if there is an icon.
    void Run(Vec3 point, std::string_view icon, AnimationType runType);
    void Walk(float speed, Vec3 toPosition);
    void UpdateSpeed(float speed, bool walk);

    void Pause();
    void Resume();

    /// He is there at once: among stars when he is presented, and otherwise in a puff.
    void Teleport(Vec3 position, bool present);
    /// He vanishes in a puff. `action` is to switch him off, or else he is seen again.
    void Disable(Callback<> action);

    /// He waves every few seconds.
    void StartCapturingAttention();
    void StopCaptureTheAttention() { _attention.Cancel(); }

private:
    void Created() override;
    void Update(float deltaTime) override;

    void Stand(AnimationType type);
    void PlayEffect(bool present);

    Ref<Node> _figure, _poofVfx, _presentVFx;

    Ref<NavMeshWalker> _walker;
    Own<CharacterAnimationsBase> _characterAnimations;
    AnimationType _storedAnimation = AnimationType::None;
    PendingCall _attention;
    RunningTween _vanishing;

    BOOST_DESCRIBE_CLASS(FarmCharacterView, (Component), (), (), (_figure, _poofVfx, _presentVFx))
};

}  // namespace game
