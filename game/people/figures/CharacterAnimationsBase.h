#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "game/Game.h"
#include "game/people/figures/AnimationType.h"

namespace engine {
class Node;
class Particles;
}  // namespace engine

namespace game {

/// The effects that a person's template has. Each may be missing.
struct CharacterEffects {
    Ref<Node> Smoke, Abilities, LevelUp;
    Ref<Particles> LevelUpFireworks;
};

/// Turns what a person does into clips, one after the other; the last one stays. A derived class shows them.
class CharacterAnimationsBase : public Object {
public:
    /// A clip of a state, and how long it plays if another follows.
    struct Step {
        std::string_view Name;
        float Seconds = 0;
    };

    AnimationType CurrentState = AnimationType::None;

    /// Plays the clips of a state, unless they play already. `None` leaves the present clip alone.
    virtual void SetState(AnimationType type);
    /// Plays a clip by its name. The state's own clips wait until the next `SetState`.
    void PlayAnimation(std::string_view animationName, int trackIndex = 0);
    /// Plays a clip for a moment, after which the one before goes on. Any other clip of the body ends it early.
    void Interject(std::string_view animationName, float seconds);
    virtual void ClearAnimation(int /*trackIndex*/) {}
    virtual void CaptureTheAttention() { SetState(AnimationType::IdleAfterRest); }
    virtual void UpdateAnimationSpeed(float /*speed*/) {}
    /// The name of the clip that the body plays, where that is known.
    virtual std::string GetClipSpine() const { return {}; }

    /// Goes on to the next clip when it is due. The person's view calls this in every frame.
    void Update(float deltaTime);

    void SetStateParticle(StateParticles type);
    /// Starts or ends an effect. `building` and `icon` are for `DropResource`, which shows one such thing being spent
    /// there.
    void ShowSpecialEffect(bool show, SpecialParticles type, Node* building = nullptr, const std::string& icon = {});

protected:
    explicit CharacterAnimationsBase(CharacterEffects effects) : _effects(std::move(effects)) {}

    /// Plays a clip in a loop.
    virtual void SetAnimation(std::string_view animation, int trackIndex) = 0;

private:
    void ChangeSequence();

    CharacterEffects _effects;
    std::span<const Step> _animationQueue;
    float _changeSequenceTimer = 0;
    bool _needChangeSequence = false;
    /// The clip that goes on after the interjected one. Empty unless a clip is interjected.
    std::string _interruptedClip;
    float _interjectionTimer = 0;
};

}  // namespace game
