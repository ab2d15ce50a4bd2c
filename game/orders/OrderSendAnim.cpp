/*
 * Flies a parcel in a chain where the end of one step starts the next: start clip, rise, flight,
 * landing. The clips report their end through callbacks stored in `PostBoxAnimator`, the moves
 * through their tweens. The caller's callback hangs on the end clip, not on the drop that runs
 * beside it.
 */
#include "game/orders/OrderSendAnim.h"

#include "engine/draw/visuals/Particles.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"

namespace game {
namespace {

const Vec3 FlightOffset{0, 2.4f, 0};
/// Speeds in tiles a second.
constexpr float FlightSpeed = 2, DropSpeed = 5;
constexpr float SecondsBeforeDrop = 0.2f;

}  // namespace

COMPONENT(PostBoxAnimator)
COMPONENT(OrderSendAnim)

Animator& PostBoxAnimator::Clips() const {
    return *GetNode()->Get<Animator>();
}

void PostBoxAnimator::PlayStartFly(Callback<> onComplete) {
    _onStarted = std::move(onComplete);
    Clips().SetTrigger("start");
}

void PostBoxAnimator::PlayFly() {
    Clips().SetTrigger("fly");
}

void PostBoxAnimator::PlayEndFly(Callback<> onComplete) {
    _onEnded = std::move(onComplete);
    Clips().SetTrigger("end_fly");
}

void OrderSendAnim::Play(Vec3 start, const Node* target, Callback<> onComplete) {
    _target = target;
    _destination = target ? target->Position() : start;
    _onComplete = std::move(onComplete);
    _motion.Stop();
    GetNode()->SetPosition(start);
    _burstEffect->Clear();
    _spawnEffect->Play();
    _box->PlayStartFly({this, [this] { Rise(); }});
}

void OrderSendAnim::Rise() {
    // At 2 tiles a second, the rise of 2.4 tiles takes 1.2 seconds.
    MoveTo(GetNode()->Position() + FlightOffset, FlightSpeed).OnComplete([this] { Fly(); });
}

void OrderSendAnim::Fly() {
    _box->PlayFly();
    // The place is read once as the flight starts; `Land` reads it again, so a target that has
    // moved is corrected in the drop.
    MoveTo(Destination() + FlightOffset, FlightSpeed).OnComplete([this] { Land(); });
}

void OrderSendAnim::Land() {
    _burstEffect->Play();
    // The callback is taken out of the member before it runs, since it may destroy this parcel.
    _box->PlayEndFly({this, [this] { std::exchange(_onComplete, {})(); }});
    MoveTo(Destination(), DropSpeed).Delay(SecondsBeforeDrop);
}

RunningTween OrderSendAnim::MoveTo(Vec3 place, float speed) {
    return _motion = TweenPosition(this, GetNode(), place, 1).AtSpeed(speed).With(Ease::Linear);
}

Vec3 OrderSendAnim::Destination() {
    if (_target)
        _destination = _target->Position();
    return _destination;
}

}  // namespace game
