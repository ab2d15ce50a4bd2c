#pragma once

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"
#include "game/Game.h"

namespace engine {
class Animator;
class Particles;
}  // namespace engine

namespace game {

/// The clips of a parcel, which the `Animator` on its node plays: it appears, flies, and is unwrapped.
class PostBoxAnimator : public Component {
public:
    void PlayStartFly(Callback<> onComplete);
    void PlayFly();
    void PlayEndFly(Callback<> onComplete);

private:
    Animator& Clips() const;
    // The clips call these two as they end.
    void StartFlyEnd() { std::exchange(_onStarted, {})(); }
    void EndFlyEnd() { std::exchange(_onEnded, {})(); }

    Callback<> _onStarted, _onEnded;

    BOOST_DESCRIBE_CLASS(PostBoxAnimator, (Component), (), (), (StartFlyEnd, EndFlyEnd))
};

/// A delivered order, as a parcel that floats from the board to a house: "Prefabs/order_send_anim".
class OrderSendAnim : public Component {
public:
    /// Flies from `start` to the target. If the target goes away meanwhile, the parcel lands where it stood.
    void Play(Vec3 start, const Node* target, Callback<> onComplete);

private:
    void Rise();
    void Fly();
    void Land();
    RunningTween MoveTo(Vec3 place, float speed);
    Vec3 Destination();

    Ref<PostBoxAnimator> _box;
    Ref<Particles> _spawnEffect, _burstEffect;

    Ref<const Node> _target;
    Vec3 _destination{0};
    Callback<> _onComplete;
    RunningTween _motion;

    BOOST_DESCRIBE_CLASS(OrderSendAnim, (Component), (), (), (_box, _spawnEffect, _burstEffect))
};

}  // namespace game
