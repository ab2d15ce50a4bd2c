/*
 * Runs a state machine whose layers each play one clip at a time. A frame has three steps: layers
 * that have not begun enter their first state, transitions are chosen and taken, then the clips
 * move. Play, transitions and the first frame all go through Enter, which raises the layer's Turn,
 * so that a move under way can tell that the state was changed. `_layers` and `_machine.Layers`
 * share their indexes.
 */
#include "engine/motion/clips/Animator.h"

#include <algorithm>

#include <spdlog/spdlog.h>

#include "engine/scene/ComponentClass.h"

namespace engine {

using Parameter = StateMachine::Parameter;
using State = StateMachine::State;

COMPONENT(Animator)

bool Animator::HasParameter(std::string_view name) const {
    return std::ranges::count(_machine.Parameters, name, &Parameter::Name) > 0;
}

float Animator::GetFloat(std::string_view name) const {
    const auto parameter = std::ranges::find(_machine.Parameters, name, &Parameter::Name);
    return parameter == _machine.Parameters.end() ? 0 : parameter->Value;
}

void Animator::Play(std::string_view state, std::optional<float> share) {
    if (!HasState(state))
        return ReportMissing("state", state);
    for (size_t layer = 0; layer < _layers.size(); ++layer) {
        const std::vector<State>& states = _machine.Layers[layer].States;
        const auto found = std::ranges::find(states, state, &State::Name);
        if (found == states.end())
            continue;
        Enter(layer, found - states.begin());
        Playhead& place = _layers[layer].Place;
        // A state that runs backwards starts at its end, as at 0 it would have nowhere to go. For
        // a clip of 2 seconds, a share of 0.25 seeks to 0.5, and a speed of -1 without a share
        // seeks to 2.
        if (share || SpeedOf(*found) * Speed() < 0)
            place.Seek(share.value_or(1) * place.Seconds());
        Show(place);
    }
}

bool Animator::HasState(std::string_view state) const {
    return std::ranges::any_of(_machine.Layers, [&](const StateMachine::Layer& layer) {
        return std::ranges::count(layer.States, state, &State::Name) > 0;
    });
}

std::string_view Animator::CurrentState(int layer) const {
    if (layer < 0 || layer >= LayerCount())
        return {};
    return _machine.Layers[layer].States[_layers[layer].State].Name;
}

float Animator::CurrentShare(int layer) const {
    if (layer < 0 || layer >= LayerCount())
        return 0;
    return InverseLerp(0, _layers[layer].Place.Seconds(), _layers[layer].Place.Time());
}

void Animator::Check(std::vector<std::string>& problems) const {
    Animated::Check(problems);
    for (const StateMachine::Layer& layer : _machine.Layers) {
        for (const State& state : layer.States)
            CheckNamed(state.Clip, *state.Source, "clip", problems);
    }
}

void Animator::Disabled() {
    Animated::Disabled();
    if (GetNode()->IsActiveInTree())
        return;
    for (RunningLayer& layer : _layers) {
        layer.State = 0;
        // The old playhead stays until Advance enters the first state; Replace then puts back what
        // a looping clip changed.
        layer.HasBegun = false;
        ++layer.Turn;
    }
    for (Parameter& parameter : _machine.Parameters) {
        if (parameter.Is == StateMachine::Kind::Trigger)
            parameter.Value = 0;
    }
}

bool Animator::IsOwnElement(std::string_view tag) const {
    return StateMachine::IsElement(tag) || Animated::IsOwnElement(tag);
}

void Animator::ReadOwnElements(const Element& element) {
    Animated::ReadOwnElements(element);
    _machine = StateMachine::Read(element);
    _layers.resize(_machine.Layers.size());
}

void Animator::Advance(float deltaTime) {
    for (size_t layer = 0; layer < _layers.size(); ++layer) {
        if (_layers[layer].HasBegun)
            continue;
        Enter(layer, 0);
        ScatterStart(_layers[layer].Place);
        Show(_layers[layer].Place);
    }
    TakeTransitions();
    // A call from one layer's clip may switch the animator off, so this is asked before each
    // layer. Later layers write last and so win over earlier ones.
    for (size_t layer = 0; layer < _layers.size() && IsRunning(); ++layer)
        AdvanceLayer(layer, deltaTime);
}

void Animator::Set(std::string_view name, StateMachine::Kind kind, float value) {
    const auto parameter = std::ranges::find(_machine.Parameters, name, &Parameter::Name);
    // The kind has to match exactly: SetFloat on an Int parameter changes nothing and is reported.
    if (parameter == _machine.Parameters.end() || parameter->Is != kind)
        return ReportMissing(parameter == _machine.Parameters.end() ? "parameter" : "such kind of parameter", name);
    parameter->Value = value;
}

void Animator::TakeTransitions() {
    // All layers choose before any trigger is used up, so that one trigger can move several.
    std::vector<std::pair<size_t, const StateMachine::Transition*>> chosen;
    for (size_t layer = 0; layer < _layers.size(); ++layer) {
        const RunningLayer& running = _layers[layer];
        // IsAtEnd was set by an earlier frame's move, so an end reached in this frame can bring
        // about a transition in the next one at the earliest.
        if (const auto* transition = _machine.FindTransition(_machine.Layers[layer], running.State, running.IsAtEnd))
            chosen.emplace_back(layer, transition);
    }
    for (const auto& [layer, transition] : chosen) {
        _machine.UseTriggers(*transition);
        Enter(layer, transition->To);
    }
}

void Animator::Enter(size_t layer, size_t state) {
    const State& entered = _machine.Layers[layer].States[state];
    // A state that names no clip and has no own clip of its name plays nothing; a file of that
    // name below clips/ is not tried.
    const std::string& clip = entered.Clip.empty() && HasOwnClip(entered.Name) ? entered.Name : entered.Clip;
    RunningLayer& running = _layers[layer];
    running.State = state;
    running.HasBegun = true;
    running.IsAtEnd = false;
    ++running.Turn;
    Replace(running.Place, Playhead(clip.empty() ? nullptr : FindClip(clip)));
}

void Animator::AdvanceLayer(size_t layer, float deltaTime) {
    RunningLayer& running = _layers[layer];
    const State& state = _machine.Layers[layer].States[running.State];
    const float speed = SpeedOf(state);
    // A clip that has ended no longer writes, so that code may take over. Turned round, it plays back.
    const float end = speed * Speed() < 0 ? 0 : running.Place.Seconds();
    const bool goesRound = running.Place.Loops && running.Place.Seconds() > 0;
    // If a clip of 2 seconds has ended and the speed turns negative, `end` is 0 while the time is
    // 2, so it moves again. A looping clip without length does not count as going round.
    if (running.IsAtEnd && !goesRound && running.Place.Time() == end)
        return;

    const int turn = running.Turn;
    const bool reachedEnd = Move(running.Place, deltaTime * speed);
    // A call made during the move may have entered another state. The end reached belongs to the
    // clip that was left, and storing it would mark the new one as finished.
    if (turn == running.Turn)
        running.IsAtEnd = reachedEnd;
}

float Animator::SpeedOf(const State& state) const {
    // A speed of 2 with its parameter at 0.5 gives 1; Move then multiplies by the component's own
    // speed.
    return state.Speed * (state.SpeedBy ? _machine.Parameters[*state.SpeedBy].Value : 1);
}

void Animator::ReportMissing(std::string_view what, std::string_view name) {
    if (_reported.emplace(name).second)
        spdlog::warn("The animator of '{}' has no {} '{}'", GetNode()->Path(), what, name);
}

}  // namespace engine
