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

    // Standing ends a walk.

    void Idle() { Stand(AnimationType::Idle); }
    void AttentionIdle() { Stand(AnimationType::Attention); }

    /// Sets out for a point. The type `None` stands for a plain run, or for one with a crate if there is an icon.
    void Run(Vec3 point, std::string_view icon, AnimationType runType);

    void Pause();
    void Resume();

    /// Puts him somewhere at once: among stars when he is presented, and otherwise in a puff.
    void Teleport(Vec3 position, bool present);
    /// Has him vanish in a puff. `action` then has to switch him off, or else he is seen again.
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
