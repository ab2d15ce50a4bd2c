/*
 * Plays characters' animations in two ways behind a common base class: through the parameters of
 * an Animator, or through the named sequences of a movie clip. Both constructors look for their
 * player below the view's node and throw if there is none, so the other methods can use it
 * unchecked.
 */
#include "game/people/spare/PlainAnimations.h"

#include <stdexcept>

#include "engine/motion/clips/Animator.h"
#include "engine/scene/Node.h"
#include "game/interface/clips/FATMovieClip.h"

namespace game {
namespace {

// Device and pasture work share one parameter and so look alike here. A type without a case of its
// own throws.
std::string_view ParameterOf(AnimationType type) {
    switch (type) {
        case AnimationType::Idle: return "";
        case AnimationType::Walking: return "Walking";
        case AnimationType::Device_Working:
        case AnimationType::Pasture_Working: return "Working";
        case AnimationType::RunEmpty: return "RunEmpty";
        case AnimationType::RunPackage: return "RunPackage";
        default: throw std::out_of_range("type");
    }
}

}  // namespace

CharacterMechanimAnimation::CharacterMechanimAnimation(Node& view, CharacterEffects effects)
    : CharacterAnimationsBase(std::move(effects)), _animator(view.GetBelow<Animator>()) {
    if (!_animator)
        throw std::invalid_argument("animator not assigned!");
}

void CharacterMechanimAnimation::SetState(AnimationType type) {
    CharacterAnimationsBase::SetState(type);
    // All four are written each time, so the previous one is switched off. Going from walking to
    // work sets Walking to false and Working to true.
    for (const std::string_view parameter : {"Walking", "Working", "RunEmpty", "RunPackage"})
        _animator->SetBool(parameter, parameter == ParameterOf(type));
}

void CharacterMechanimAnimation::CaptureTheAttention() {
    _animator->SetTrigger("Attention");
}

void CharacterMechanimAnimation::UpdateAnimationSpeed(float speed) {
    _animator->SetSpeed(speed);
}

CharacterFatAnimation::CharacterFatAnimation(Node& view, CharacterEffects effects)
    : CharacterAnimationsBase(std::move(effects)), _fatMovieClip(view.GetBelow<FATMovieClip>()) {
    if (!_fatMovieClip)
        throw std::invalid_argument("gafMovieClip not assigned!");
}

// The clip has a single sequence at a time here, so the track index is ignored.
void CharacterFatAnimation::SetAnimation(std::string_view animation, int /*trackIndex*/) {
    _fatMovieClip->SetSequence(animation, true, false);
}

}  // namespace game
