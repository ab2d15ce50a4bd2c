#pragma once

#include "game/people/figures/CharacterAnimationsBase.h"

namespace engine {
class Animator;
}

// Spare: all people are jointed figures so far. These are for others, and throw `std::invalid_argument` for a view that
// lacks their player.

namespace game {

class FATMovieClip;

/// Shows what a person does by the parameters of an `Animator`.
class CharacterMechanimAnimation : public CharacterAnimationsBase {
public:
    explicit CharacterMechanimAnimation(Node& view, CharacterEffects effects = {});

    /// Throws `std::out_of_range` for a state that has no parameter.
    void SetState(AnimationType type) override;
    void CaptureTheAttention() override;
    void UpdateAnimationSpeed(float speed) override;

private:
    void SetAnimation(std::string_view /*animation*/, int /*trackIndex*/) override {}

    Ref<Animator> _animator;
};

/// Shows what a person does by the sequences of a `FATMovieClip`.
class CharacterFatAnimation : public CharacterAnimationsBase {
public:
    explicit CharacterFatAnimation(Node& view, CharacterEffects effects = {});

private:
    void SetAnimation(std::string_view animation, int trackIndex) override;

    Ref<FATMovieClip> _fatMovieClip;
};

}  // namespace game
