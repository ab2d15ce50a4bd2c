#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/clips/Animated.h"
#include "engine/motion/clips/StateMachine.h"

namespace engine {

/// Chooses clips (Animated.h) by parameters that the game sets.
///
///     <Add.Animator>
///       <Bool name="Working"/> <Int name="Sacks"/> <Float name="Wind" value="1"/> <Trigger name="Bump"/>
///       <State name="idle"/>                                     the first is where it starts
///       <State name="turn" clip="mill/turn" speed="2" speed-by="Wind"/>
///       <Transition from="idle" to="turn" when="Working, Sacks > 0"/>
///       <Transition from="turn" to="idle" when="!Working" at-end="true"/>     waits for the end of the clip or a loop
///       <Layer name="bump">                                      states that run beside those above, and win over them
///         <State name="still"/> <State name="bump"/>
///         <Transition to="bump" when="Bump"/>                    without `from`: from any state
///         <Transition from="bump" to="still"/>                   without `when`: at the end
///       </Layer>
///       <Clip name="bump"> … </Clip>                             a state without `clip` plays the own one of its name
///     </Add.Animator>
///
/// Conditions compare with ==, !=, <, <=, > and >=; `from` may list several states. In each frame a layer takes the
/// first transition that holds. A trigger stays set until one uses it.
///
/// Switched off, it stands still. When its node is deactivated, it goes back to its first states and drops its
/// triggers.
class Animator : public Animated {
public:
    /// A parameter or a state that the animator lacks is logged once.
    void SetBool(std::string_view name, bool value) { Set(name, StateMachine::Kind::Bool, value); }
    void SetInt(std::string_view name, int value) { Set(name, StateMachine::Kind::Int, static_cast<float>(value)); }
    void SetFloat(std::string_view name, float value) { Set(name, StateMachine::Kind::Float, value); }
    void SetTrigger(std::string_view name) { Set(name, StateMachine::Kind::Trigger, 1); }
    void ResetTrigger(std::string_view name) { Set(name, StateMachine::Kind::Trigger, 0); }

    bool HasParameter(std::string_view name) const;
    /// The value of a parameter, or whether a trigger is still set. False and 0 for one that the animator lacks.
    bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }
    int GetInt(std::string_view name) const { return static_cast<int>(GetFloat(name)); }
    float GetFloat(std::string_view name) const;

    /// Enters the state in each layer that has it: from its start, or at a share of its clip from 0 to 1.
    void Play(std::string_view state, std::optional<float> share = {});

    /// The name of the state that a layer is in; empty for a layer that the animator lacks.
    std::string_view CurrentState(int layer = 0) const;
    /// How far the layer's clip has come, from 0 to 1.
    float CurrentShare(int layer = 0) const;

    void Check(std::vector<std::string>& problems) const override;

private:
    struct RunningLayer {
        size_t State = 0;
        Playhead Place;
        bool HasBegun = false;
        bool IsAtEnd = false;
        int Turn = 0;  // differs once a callback has entered a state
    };

    bool HasState(std::string_view state) const;
    int LayerCount() const { return static_cast<int>(_layers.size()); }

    void Disabled() override;
    bool IsOwnElement(std::string_view tag) const override;
    void ReadOwnElements(const Element& element) override;
    void Advance(float deltaTime) override;

    void Set(std::string_view name, StateMachine::Kind kind, float value);
    void TakeTransitions();
    void Enter(size_t layer, size_t state);
    void AdvanceLayer(size_t layer, float deltaTime);
    float SpeedOf(const StateMachine::State& state) const;
    void ReportMissing(std::string_view what, std::string_view name);

    StateMachine _machine;
    std::vector<RunningLayer> _layers;
    std::set<std::string> _reported;

    BOOST_DESCRIBE_CLASS(Animator, (Animated), (), (), ())
};

}  // namespace engine
