/*
 * Builds ready-made motions for a node, mostly as sequences of tweens. Where the target also owns
 * the motion, StopTweens or FinishTweens on it ends what an earlier call has begun.
 */
#include "game/interface/spare/AnimationHelper.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/Node.h"
#include "game/interface/clips/FATMovieClip.h"

namespace game::AnimationHelper {

void ShowFingerTo(Node* target, Vec3 from, Vec3 to) {
    // Scale 1 stands for pressed and 1.4 for lifted. One round takes 4 seconds: six steps of 0.5,
    // and a drag of 1.
    constexpr float Step = 0.5f, Lifted = 1.4f;
    StopTweens(target);
    TweenSequence(target)
        .Append(TweenScale(target, target, 1, Step))
        .AppendCall([target, from] { target->SetPosition(from); })
        .AppendInterval(Step)
        .Append(TweenScale(target, target, Lifted, Step))
        .Append(TweenScale(target, target, 1, Step))
        .Append(TweenPosition(target, target, to, 2 * Step))
        .AppendInterval(Step)
        .Append(TweenScale(target, target, Lifted, Step))
        .Loops();
}

RunningTween ScalePulse(Node* target) {
    constexpr float Step = 0.33f;
    StopTweens(target);
    // The first step brings a target of another size to 1. In later rounds it is a rest of 0.33
    // seconds, as the round before has ended at 1.
    return TweenSequence(target)
        .Append(TweenScale(target, target, 1, Step))
        .Append(TweenScale(target, target, 1.5f, Step))
        .Append(TweenScale(target, target, 1, Step))
        .Loops()
        .OnStop([target] { target->SetLocalScale(Vec3(1)); });
}

RunningTween BounceTarget(Node* target, float verticalPlus, float plusTime, float verticalMinus, float minusTime,
                          float returnTime) {
    StopTweens(target);
    // The heights are places, not distances: a target at y 100 that is given 30 and -15 goes to
    // 30, then to -15, and back to 100.
    const auto moveTo = [target](float y, float seconds) {
        return TweenLocalPosition(target, target, Coordinate::Y, y, seconds);
    };
    return TweenSequence(target)
        .Append(moveTo(verticalPlus, plusTime))
        .Append(moveTo(verticalMinus, minusTime))
        .Append(moveTo(target->LocalPosition().y, returnTime));
}

RunningTween BounceTargetDefault(Node* target) {
    return BounceTarget(target, 30, 0.33f, -15, 0.45f, 0.33f);
}

void OrbAppearAnimation(Node* target) {
    // Finished rather than stopped, so that the shake starts from where the other tweens end.
    FinishTweens(target);
    ShakeScale(target, target, {0.1f, 0.2f, 0}, 1);
}

RunningTween DOFade(FATMovieClip& clip, float value, float duration, float delay) {
    Color faded = clip.GetColor();
    faded.A = value;
    return clip.DOColor(faded, duration).Delay(delay);
}

}  // namespace game::AnimationHelper
