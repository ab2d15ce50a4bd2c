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

struct TutorialSequenceQuestStep {
    /// Asked once a frame. Without one, the step fires as soon as its turn comes.
    StepCondition DetermineStep;
    game::StepAction StepAction;
    bool Completed = false;
};

/// What is saved of a lesson's progress: after a restart it goes on with the first step of its first open part.
struct TutorialSequencePart {
    std::string Name;
    /// It is completed as its last step fires, before that step's action. Otherwise only by name.
    bool AutoComplete = true;
    std::deque<TutorialSequenceQuestStep> TutorialSteps;
};

/// One run of a lesson: its parts, and how far it has come. At most one step fires in a frame.
///
/// Each run is a new object, which goes however the run stops. So whatever has `this` as its owner (subscriptions,
/// calls, locks on clicks and camera) ends with the run.
class TutorialSequence : public Object {
public:
    /// A run in which no step fires for so many seconds begins its open part again.
    static constexpr float DefaultStepsTimeout = 3600;

    /// Reports a step, also one that is taken outside of lessons.
    static void SendEvent(std::string step, TutorialType type);

    const std::string& Name() const { return _name; }
    /// It goes on with saved parts, and no step has fired yet.
    bool IsAfterReload() const { return _isAfterReload; }

    void CompleteSequencePart(std::string_view name);
    void UnCompleteSequencePart(std::string_view name);
    bool IsPartCompleted(std::string_view name) const;
    /// The step of that number in the present part, counted from 0, is the next to fire.
    void FallbackSequencePart(int toStep);
    void ForwardSequencePart(int toStep);

    /// What the lesson remembers across restarts.
    void SetData(std::string_view key, CustomValue value);
    std::optional<int> GetNumber(std::string_view key) const;
    std::optional<std::string> GetText(std::string_view key) const;

    /// Cancelled when the next step fires, unlike `DelayedCall(this, …)`.
    void DelayCall(float seconds, StepAction action);
    void CancelDelayedActions();
    /// Named countdowns. One that is running is not begun again.
    void StartWaiter(std::string_view name, float seconds, StepAction onComplete = {});
    bool IsWaiterActive(std::string_view name) const;

    /// Runs when the run stops, however it does; the latest first.
    void OnStop(StepAction undo) { _undo.push_back(std::move(undo)); }
    /// Sets a field of `holder` until the run stops: `Override(window, window->CanBeClosed, false)`.
    template <class T>
    void Override(const Object* holder, T& field, std::type_identity_t<T> value) {
        OnStop([&field, old = field, lifetime = Lifetime(holder)] {
            if (lifetime.IsAlive())
                field = old;
        });
        field = std::move(value);
    }

    /// Records the lesson as completed and stops it; then `next` starts, or whatever waits. A closing conversation
    /// that was begun before plays on. It happens by itself when no part is left.
    void Finish(std::string_view next = {});
    /// Stops it as if it had never begun, so that its trigger brings it again. Not for the onboarding.
    void Postpone();

protected:
    /// Reads the settings, finds the targets and locks the screen; or calls `Finish`, if there is nothing to teach.
    virtual void Initialize() {}
    virtual void CreateSequence() = 0;
    /// As a step fires, before its action.
    virtual void HandleNewPart() {}
    /// The player can do nothing, and nothing is going on that would change that.
    virtual bool IsPlayerLockedIn() const { return false; }

    std::deque<TutorialSequencePart> TutorialParts;
    float StepsTimeout = DefaultStepsTimeout;
    /// A run that keeps the player locked in for so many seconds is given up.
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
    /// For the log.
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

/// Makes a lesson known by a name of LessonNames.h. One that is not known counts as completed.
struct LessonRegistrator {
    using Factory = Own<TutorialSequence> (*)();

    LessonRegistrator(std::string_view name, Factory create);
    static Factory Find(std::string_view name);
};

/// In the lesson's `.cpp` file, after its class.
#define LESSON(Class) \
    const LessonRegistrator lessonRegistratorOf##Class(#Class, [] { return Own<TutorialSequence>(Make<Class>()); });

}  // namespace game
