#pragma once

#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <vector>

#include "engine/motion/Tween.h"

namespace engine {

/// How long a tween lasts. Seconds that are negative or no number, as a way of no length at no speed gives, count as 0.
inline float AsDuration(float seconds) {
    return seconds > 0 ? seconds : 0;
}

/// What stands behind a `RunningTween`: delay, loops and callbacks around one pass. Only Tween.cpp needs it.
class Motion {
public:
    static constexpr double TheEnd = std::numeric_limits<double>::infinity();

    Motion(const Object* owner, float seconds, Ease ease) : Easing(ease), _owner(owner), _seconds(seconds) {}
    virtual ~Motion() = default;

    float Delay = 0;
    std::optional<float> Speed;
    Ease Easing;
    Curve Shape;  ///< in place of the easing, if it has keys
    int Loops = 1;
    bool IsYoyo = false;
    std::optional<Lifetime> Target;
    std::function<void()> OnComplete, OnStop;

    bool IsRunning() const { return !_hasEnded && _owner.IsAlive(); }
    bool IsInSequence() const { return _isInSequence; }
    virtual bool Concerns(const Lifetime& object) const { return _owner == object || Target == object; }
    /// How long the motion lasts with its delay and loops.
    double Length() const { return Delay + double{_seconds} * Loops; }

    void Advance(float deltaTime);
    void Stop();
    void Finish();

    // Called by the sequence that holds the motion

    /// Fixes the motion's length. From now on it moves only by `Seek`.
    void EnterSequence();
    /// Shows the motion at a time, and makes the calls that lie on the way forward.
    void Seek(double time);
    /// Shows the motion's start again if it has left that, without any call.
    void Rewind();
    void End(bool isStopped);

protected:
    /// Reads the start value, and returns how far it is from there to the end.
    virtual float Plan() { return 0; }
    virtual void Show(float /*share*/) {}
    virtual void ShowStart() { Show(0); }
    /// Called between a pass and the next one that runs forward.
    virtual void Restart() {}
    virtual void Ended(bool /*isStopped*/) {}
    /// Whether the motion consists of steps. These have targets and completions of their own, so they are played also
    /// when the target of the whole is gone.
    virtual bool HasSteps() const { return false; }

    float Seconds() const { return _seconds; }
    void SetSeconds(float seconds) { _seconds = seconds; }

private:
    bool HasEffect() const { return !_hasFailed && (!Target || Target->IsAlive()); }
    bool RunsBackward() const { return IsYoyo && _pass % 2 == 1; }
    void Prepare();
    void ShowPass(float time);
    void EndWithCurrentLoop();
    void Complete();
    template <class Step>
    void Apply(Step step);

    Lifetime _owner;
    float _seconds;
    double _elapsed = 0;
    int _pass = 0;
    bool _isInSequence = false;
    bool _isPlanned = false;
    bool _hasLeftStart = false;
    bool _isAtEnd = false;
    bool _isFinishing = false;
    bool _hasEnded = false;
    bool _hasFailed = false;
};

class ValueMotion final : public Motion {
public:
    ValueMotion(const Object* owner, float seconds, std::function<Course()> plan)
        : Motion(owner, seconds, Ease::OutQuad), _plan(std::move(plan)) {}

private:
    float Plan() override { return (_course = _plan()).Distance; }
    void Show(float share) override { _course.Show(share); }

    std::function<Course()> _plan;
    Course _course;
};

class SequenceMotion final : public Motion {
public:
    explicit SequenceMotion(const Object* owner) : Motion(owner, 0, Ease::Linear), _callOwner(owner) {}

    /// A motion without length that makes the call.
    std::shared_ptr<Motion> MakeCall(std::function<void()> call) const;
    void Append(std::shared_ptr<Motion> motion);
    void Join(std::shared_ptr<Motion> motion) { Insert(_lastAppendedAt, std::move(motion)); }
    void Insert(float start, std::shared_ptr<Motion> motion);
    void AppendInterval(float seconds);

    bool Concerns(const Lifetime& object) const override;

private:
    struct Step {
        float Start;
        std::shared_ptr<Motion> Played;
    };

    void Show(float share) override;
    void ShowStart() override { Restart(); }
    void Restart() override;
    void Ended(bool isStopped) override;
    bool HasSteps() const override { return true; }

    Ref<const Object> _callOwner;
    std::vector<Step> _steps;  // by their start
    float _appendAt = 0;
    float _lastAppendedAt = 0;
    double _shownTime = 0;
};

}  // namespace engine
