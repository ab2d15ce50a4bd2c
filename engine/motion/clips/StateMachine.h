#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Element.h"

namespace engine {

/// What the elements of an `Animator` say. Everything refers to parameters and states by their index.
struct StateMachine {
    enum class Kind { Bool, Int, Float, Trigger };

    struct Parameter {
        std::string Name;
        Kind Is;
        float Value = 0;
    };

    struct Condition {
        size_t Parameter;
        bool (*Holds)(float value, float limit);
        float Limit;
    };

    struct State {
        std::string Name;
        std::string Clip;
        float Speed = 1;
        std::optional<size_t> SpeedBy;
        std::shared_ptr<const Element> Source;
    };

    struct Transition {
        std::vector<size_t> From;  ///< empty: any state
        size_t To;
        std::vector<Condition> Conditions;
        bool WaitsForEnd;
    };

    struct Layer {
        std::vector<State> States;  ///< at least one
        std::vector<Transition> Transitions;
    };

    static bool IsElement(std::string_view tag);
    /// Reads the children of an element. Throws a ContentError with file, line, element and field.
    static StateMachine Read(const Element& element);

    /// The first transition of the layer that may be taken now; null if there is none.
    const Transition* FindTransition(const Layer& layer, size_t state, bool isAtEnd) const;
    /// Takes back the triggers that a transition asks for.
    void UseTriggers(const Transition& transition);

    std::vector<Parameter> Parameters;
    std::vector<Layer> Layers;
};

}  // namespace engine
