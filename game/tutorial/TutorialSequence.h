#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/Clock.h"
#include "game/Game.h"
#include "game/analytics/EventsData.h"
#include "game/player/state/TutorialStates.h"

namespace game {

using EventsData::TutorialType;
using StepCondition = std::function<bool()>;
using StepAction = std::function<void()>;

/// A step of a lesson: when its condition holds, its action runs.
struct TutorialSequenceQuestStep {
    /// Asked once a frame. A step without a condition fires as soon as its turn comes.
    StepCondition DetermineStep;
    game::StepAction StepAction;
    bool Completed = false;
};

/// A run of steps that is repeated as a whole: which parts are completed is saved, and after a restart a lesson goes on
/// with the first step of its first open part.
struct TutorialSequencePart {
    std::string Name;
    /// True: the part is completed as its last step fires, before the action of that step. False: the lesson completes
    /// it with `CompleteSequencePart`.
    bool AutoComplete = true;
    std::deque<TutorialSequenceQuestStep> TutorialSteps;
};

/// One run of a lesson: its parts, and how far the player has come. At most one step fires in a frame.
///
/// Each run is a new object, and is destroyed however the run stops. So whatever has `this` as its owner
/// (subscriptions, calls, locks on clicks and camera) ends with the run.
class TutorialSequence : public Object {
public:
    /// If no step fires for so many seconds, the run begins its open part again.
    static constexpr float DefaultStepsTimeout = 3600;

    /// Reports to analytics that the player has taken a step of a lesson. Code outside of lessons may call it, too.
    static void SendEvent(std::string step, TutorialType type);

    const std::string& Name() const { return _name; }
    /// Whether the run goes on with what an earlier one has completed, and has not fired a step yet.
    bool IsAfterReload() const { return _isAfterReload; }

    void CompleteSequencePart(std::string_view name);
    void UnCompleteSequencePart(std::string_view name);
    bool IsPartCompleted(std::string_view name) const;
    /// These two make a step of the present part, counted from 0, the next to fire.
    void FallbackSequencePart(int toStep);
    void ForwardSequencePart(int toStep);

    // What the lesson remembers across restarts

    void SetData(std::string_view key, CustomValue value);
    std::optional<int> GetNumber(std::string_view key) const;
    std::optional<std::string> GetText(std::string_view key) const;

    void CancelDelayedActions();
    bool IsWaiterActive(std::string_view name) const;

    /// Keeps an action for the end of the run, however it ends. The action that was given last runs first.
    void OnStop(StepAction undo) { _undo.push_back(std::move(undo)); }
    /// Sets a field of `holder` until the run stops: `Override(window, window->CanBeClosed, false)`. Rooms have
    /// switches that are made for this, as `SpeedupManager::AllFree`.
    template <class T>
    void Override(const Object* holder, T& field, std::type_identity_t<T> value) {
        OnStop([&field, old = field, lifetime = Lifetime(holder)] {
            if (lifetime.IsAlive())
                field = old;
        });
        field = std::move(value);
    }

    /// Records the lesson as completed and stops it; then the lesson `next` starts, or whatever waits. A conversation
    /// that the lesson has begun plays on. A lesson without an open part finishes by itself.
    void Finish(std::string_view next = {});
    /// Stops the lesson as if it had never begun, so that its trigger brings it again. Not for the onboarding, where it
    /// would begin again at once.
    void Postpone();
    /// Stops the lesson, and keeps what the player has completed: brought again, it goes on from there.
    void Interrupt();

    // Only tests call this at present.

    /// Runs an action later, unless the next step fires before. `DelayedCall(this, …)` doesn't mind the steps.
    void DelayCall(float seconds, StepAction action);

    // Nothing calls this at present.

    /// Starts a countdown, unless one of this name is running.
    void StartWaiter(std::string_view name, float seconds, StepAction onComplete = {});

protected:
    /// The place to read the settings, to find the targets and to lock the screen; or to call `Finish`, if there is
    /// nothing to teach.
    virtual void Initialize() {}
    /// Writes the parts and their steps.
    virtual void CreateSequence() = 0;
    /// Called as a step fires, before the action of the step.
    virtual void HandleNewPart() {}
    /// Whether the player can do nothing, and nothing is going on that would change that.
    virtual bool IsPlayerLockedIn() const { return false; }

    std::deque<TutorialSequencePart> TutorialParts;
    float StepsTimeout = DefaultStepsTimeout;
    /// If the player is locked in for so many seconds, the run fails.
    float LockTimeout = 30;

    /// Seconds since the last step fired.
    float TimeInStep() const { return _elapsedTime; }

private:
    friend class TutorialManager;

    void Begin(std::string_view name, TutorialState& state);
    void Update(float deltaTime);
    void Fire(TutorialSequencePart& part, TutorialSequenceQuestStep& step);
    void Undo();
    TutorialSequencePart* OpenPart();
    const CustomValue* FindData(std::string_view key) const;
    /// The lesson, the part and the step, for the log.
    std::string Place() const;

    std::string _name;
    TutorialState* _state = nullptr;
    TutorialSequencePart* _currentPart = nullptr;
    std::vector<PendingCall> _delayedActions;
    std::vector<std::pair<std::string, PendingCall>> _waiters;
    std::vector<StepAction> _undo;
    float _elapsedTime = 0;
    float _lockedTime = 0;
    bool _isAfterReload = false;
};

/// Makes a lesson known by its name in LessonNames.h. A name without a lesson counts as completed.
struct LessonRegistrator {
    using Factory = Own<TutorialSequence> (*)();

    LessonRegistrator(std::string_view name, Factory create);
    static Factory Find(std::string_view name);
};

/// Registers a lesson by the name of its class. It stands in the lesson's `.cpp` file, after the class.
#define LESSON(Class) \
    const LessonRegistrator lessonRegistratorOf##Class(#Class, [] { return Own<TutorialSequence>(Make<Class>()); });

}  // namespace game
