#pragma once

#include <string_view>

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "game/people/figures/FigureView.h"

namespace cfg {
struct ChibiCharacter;
}

namespace game {

/// A hero or a character of the story as the player sees him.
class FarmCharacterView : public FigureView {
public:
    /// Dresses the figure.
    void Init(const cfg::ChibiCharacter& look);

    /// Both end a walk that nobody waits for any more.
    void Idle() { Stand(AnimationType::Idle); }
    void AttentionIdle() { Stand(AnimationType::Attention); }

    /// With `None` he runs, and carries a crate if there is an icon.
    void Run(Vec3 point, std::string_view icon, AnimationType runType);

    void Pause();
    void Resume();

    /// He is there at once: among stars when he is presented, and otherwise in a puff.
    void Teleport(Vec3 position, bool present);
    /// He vanishes in a puff. `action` is to switch him off, or else he is seen again.
    void Disable(Callback<> action);

private:
    void Created() override;
    void Update(float deltaTime) override;

    void Stand(AnimationType type);
    void PlayEffect(bool present);

    Ref<Node> _figure, _poofVfx, _presentVFx;

    RunningTween _vanishing;

    BOOST_DESCRIBE_CLASS(FarmCharacterView, (Component), (), (), (_figure, _poofVfx, _presentVFx))
};

}  // namespace game
