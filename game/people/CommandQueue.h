#pragma once

#include <deque>
#include <optional>
#include <stdexcept>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

/// What a command needs to know.
struct WorkerStateData {
    /// The node to go to. Where it is null, `targetPosition` counts.
    Ref<Node> transform;
    std::optional<Vec3> targetPosition;
    /// The picture of what is carried there, or shown during a wait.
    std::string sprite;
    /// Called when the command ends, and never if it is dropped before.
    Callback<> action;
    float waitTime = 0;
    /// The gait of a walk, or the clip that is played during a wait.
    std::string animation;
};

/// Carries out the commands of one person, worker or hero, one after the other. `State` names the kinds of command,
/// with `None` for having none. A command's action may add commands, or clear them all.
template <class State>
class CommandQueue {
public:
    /// While this is true nothing goes on, not even a wait.
    bool Paused = false;
    /// The kind of the command that ended the last chain; `None` once the next chain is past its first command.
    State LastTransientState = State::None;

    State CurrentState() const { return _current.Kind; }
    const WorkerStateData& CurrentData() const { return _current.Data; }
    bool HasCommands() const { return CurrentState() != State::None || !_queue.empty(); }

    void EnqueueCommand(State command, WorkerStateData data = {}) {
        if (command == State::None)
            throw std::out_of_range("command");
        _queue.push_back({command, std::move(data)});
    }
    void ClearActiveCommands() {
        _current = {};
        _queue.clear();
    }

    void Update(float deltaTime) {
        if (Paused)
            return;
        if (CurrentState() == State::None)
            return StartNext();

        _secondsInState += deltaTime;
        if (!HasEnded(CurrentState()))
            return;
        const bool chainGoesOn = !_queue.empty();
        if (chainGoesOn) {
            LastTransientState = State::None;
            OnLeaveState(CurrentState());
        }
        std::exchange(_current.Data.action, {})();
        if (!chainGoesOn && CurrentState() != State::None)
            LastTransientState = CurrentState();
        _current = {};
        if (chainGoesOn)
            StartNext();
    }

    /// Holds up all commands. The person stands idle meanwhile.
    void Pause() {
        Paused = true;
        OnEnterState(State::Idle);
    }
    /// Goes on after a pause. The current command begins anew.
    void Resume() { ResumeState(CurrentState()); }
    /// Shows again what the last chain ended with.
    void ResumePrevious() { ResumeState(LastTransientState); }

protected:
    ~CommandQueue() = default;

    virtual void OnEnterState(State state) = 0;
    /// Whether the current command is done. The queue asks once a frame.
    virtual bool HasEnded(State state) = 0;
    /// Called when a command ends and another follows. What the last one of a chain shows, stays.
    virtual void OnLeaveState(State /*state*/) {}

    bool HasWaited() const { return _secondsInState >= _current.Data.waitTime; }

private:
    struct Command {
        State Kind = State::None;
        WorkerStateData Data;
    };

    void StartNext() {
        if (_queue.empty())
            return;
        _current = std::move(_queue.front());
        _queue.pop_front();
        Enter(CurrentState());
    }
    void ResumeState(State state) {
        Paused = false;
        Enter(state);
    }
    void Enter(State state) {
        _secondsInState = 0;
        if (state != State::None)
            OnEnterState(state);
    }

    Command _current;
    std::deque<Command> _queue;
    float _secondsInState = 0;
};

}  // namespace game
