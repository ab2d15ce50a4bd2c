/*
 * Reads parameters, states and transitions from an element, and picks the transition to take from
 * a state. Names are resolved to indexes while reading, so a wrong one is an error then, and
 * looking for a transition needs no search by name. Parameters must therefore be read before the
 * states and transitions, and neither parameters nor states may be reordered later.
 * `FindTransition` changes nothing; it leaves triggers set for `UseTriggers` to clear.
 */
#include "engine/motion/clips/StateMachine.h"

#include <algorithm>

namespace engine {
namespace {

using Kind = StateMachine::Kind;

struct ParameterTag {
    std::string_view Tag;
    Kind Is;
};
constexpr ParameterTag ParameterTags[] = {
    {"Bool", Kind::Bool}, {"Int", Kind::Int}, {"Float", Kind::Float}, {"Trigger", Kind::Trigger}};

struct Comparison {
    std::string_view Sign;
    bool (*Holds)(float value, float limit);
};
// Makes a plain function of each relation, so that a condition can keep a pointer to it.
template <class Relation>
bool Compare(float value, float limit) {
    return Relation()(value, limit);
}
// The signs that hold another one come first.
constexpr Comparison Comparisons[] = {
    {"==", Compare<std::equal_to<>>},      {"!=", Compare<std::not_equal_to<>>}, {"<=", Compare<std::less_equal<>>},
    {">=", Compare<std::greater_equal<>>}, {"<", Compare<std::less<>>},          {">", Compare<std::greater<>>},
};

struct ParameterAttributes {
    std::string Name, Value;
};
BOOST_DESCRIBE_STRUCT(ParameterAttributes, (), (Name, Value))
REQUIRED(ParameterAttributes, Name)

struct LayerAttributes {
    std::string Name;
};
BOOST_DESCRIBE_STRUCT(LayerAttributes, (), (Name))

struct StateAttributes {
    std::string Name, Clip, SpeedBy;
    float Speed = 1;
};
BOOST_DESCRIBE_STRUCT(StateAttributes, (), (Name, Clip, SpeedBy, Speed))
REQUIRED(StateAttributes, Name)

struct TransitionAttributes {
    std::vector<std::string> From, When;
    std::string To;
    bool AtEnd = false;
};
BOOST_DESCRIBE_STRUCT(TransitionAttributes, (), (From, When, To, AtEnd))
REQUIRED(TransitionAttributes, To)

template <class Named>
size_t IndexOf(const std::vector<Named>& all, std::string_view name, const Element& element, std::string_view field) {
    const auto found = std::ranges::find(all, name, &Named::Name);
    if (found == all.end())
        throw element.Error(field, fmt::format("there is no '{}'", name));
    return found - all.begin();
}

template <class Named>
void AddNew(std::vector<Named>& all, Named added, const Element& element) {
    // `IndexOf` finds the first of a name, so a second one could not be reached by it.
    if (std::ranges::count(all, added.Name, &Named::Name) > 0)
        throw element.Error("name", "is taken");
    all.push_back(std::move(added));
}

// The type of the starting value decides how the text is parsed. The result is kept as a float, so
// `true` becomes 1. A trigger is read like a flag.
float ReadValue(Kind kind, std::string_view text, const Element& element, const std::string& field) {
    const auto read = [&](auto value) {
        element.ParseAttribute({field, std::string(text)}, value);
        return static_cast<float>(value);
    };
    return kind == Kind::Float ? read(0.0f) : kind == Kind::Int ? read(0) : read(false);
}

StateMachine::Condition ReadCondition(std::string_view text, const StateMachine& machine, const Element& element) {
    for (const Comparison& comparison : Comparisons) {
        if (const size_t sign = text.find(comparison.Sign); sign != std::string_view::npos) {
            // "speed >= 2" is cut at the sign: `speed` gives the index, and 2 is read as that
            // parameter's kind.
            const size_t parameter = IndexOf(machine.Parameters, Trim(text.substr(0, sign)), element, "when");
            const std::string_view limit = Trim(text.substr(sign + comparison.Sign.size()));
            return {parameter, comparison.Holds, ReadValue(machine.Parameters[parameter].Is, limit, element, "when")};
        }
    }
    // Without a comparison sign, `armed` holds while the value isn't 0 and `!armed` while it is 0.
    // The flag counts as 1 in `substr`, which skips the mark.
    const bool isDenied = text.starts_with('!');
    return {IndexOf(machine.Parameters, Trim(text.substr(isDenied)), element, "when"),
            isDenied ? Compare<std::equal_to<>> : Compare<std::not_equal_to<>>, 0};
}

StateMachine::State ReadState(const std::shared_ptr<const Element>& element, const StateMachine& machine) {
    const auto attributes = element->As<StateAttributes>();
    StateMachine::State state{attributes.Name, attributes.Clip, attributes.Speed, {}, element};
    if (!attributes.SpeedBy.empty())
        state.SpeedBy = IndexOf(machine.Parameters, attributes.SpeedBy, *element, "speed-by");
    return state;
}

StateMachine::Transition ReadTransition(const Element& element, const StateMachine::Layer& layer,
                                        const StateMachine& machine) {
    const auto attributes = element.As<TransitionAttributes>();
    // Without conditions a transition would hold at once, so it waits for the end even when
    // `AtEnd` isn't set.
    StateMachine::Transition transition{.To = IndexOf(layer.States, attributes.To, element, "to"),
                                        .WaitsForEnd = attributes.AtEnd || attributes.When.empty()};
    for (const std::string& name : attributes.From)
        transition.From.push_back(IndexOf(layer.States, name, element, "from"));
    for (const std::string& condition : attributes.When)
        transition.Conditions.push_back(ReadCondition(condition, machine, element));
    return transition;
}

/// Adds a layer of the element's states and transitions, if it has any.
void ReadLayer(const Element& element, StateMachine& machine) {
    // States are read in a pass of their own, so that a transition may name one that stands below
    // it. The machine's own element also holds parameters and layers, so other tags are an error
    // only within a Layer.
    StateMachine::Layer layer;
    for (const auto& child : element.Children) {
        if (child->Tag == "State")
            AddNew(layer.States, ReadState(child, machine), *child);
        else if (element.Tag == "Layer" && child->Tag != "Transition")
            throw child->Error("", "is neither a State nor a Transition");
    }
    for (const auto& child : element.Children) {
        if (child->Tag == "Transition")
            layer.Transitions.push_back(ReadTransition(*child, layer, machine));
    }
    // The machine's own element may lack states, as when they all stand in Layers.
    if (!layer.States.empty())
        machine.Layers.push_back(std::move(layer));
    else if (element.Tag == "Layer")
        throw element.Error("", "has no State");
}

}  // namespace

bool StateMachine::IsElement(std::string_view tag) {
    return tag == "Layer" || tag == "State" || tag == "Transition" ||
           std::ranges::count(ParameterTags, tag, &ParameterTag::Tag) > 0;
}

StateMachine StateMachine::Read(const Element& element) {
    StateMachine machine;
    for (const auto& child : element.Children) {
        const auto kind = std::ranges::find(ParameterTags, child->Tag, &ParameterTag::Tag);
        if (kind == std::end(ParameterTags))
            continue;
        const auto [name, value] = child->As<ParameterAttributes>();
        // A parameter without a value starts at 0, which is also false and a trigger that isn't
        // set.
        AddNew(machine.Parameters, {name, kind->Is, value.empty() ? 0 : ReadValue(kind->Is, value, *child, "value")},
               *child);
    }
    // States right below the element form the first layer, ahead of the Layer elements wherever
    // these stand.
    ReadLayer(element, machine);
    for (const auto& child : element.Children) {
        if (child->Tag == "Layer") {
            child->As<LayerAttributes>();  // its name is for the reader only
            ReadLayer(*child, machine);
        }
    }
    return machine;
}

// The first transition that fits, in the order of the elements, wins, so a special one must stand
// above a general one.
const StateMachine::Transition* StateMachine::FindTransition(const Layer& layer, size_t state, bool isAtEnd) const {
    const auto holds = [&](const Condition& c) { return c.Holds(Parameters[c.Parameter].Value, c.Limit); };
    // A transition from any state may lead back to the current one only with a trigger among its
    // conditions, as `UseTriggers` can clear that.
    const auto isTrigger = [&](const Condition& c) { return Parameters[c.Parameter].Is == Kind::Trigger; };
    for (const Transition& transition : layer.Transitions) {
        // A condition that lasts would otherwise restart its state in every frame.
        const bool startsHere = transition.From.empty()
                                    ? transition.To != state || std::ranges::any_of(transition.Conditions, isTrigger)
                                    : std::ranges::count(transition.From, state) > 0;
        // At the end both sorts count, those that wait for it and those that don't. An empty list
        // of conditions holds.
        if (startsHere && (isAtEnd || !transition.WaitsForEnd) && std::ranges::all_of(transition.Conditions, holds))
            return &transition;
    }
    return nullptr;
}

// Only the triggers of the given transition are cleared; others stay set and can still start one
// later.
void StateMachine::UseTriggers(const Transition& transition) {
    for (const Condition& condition : transition.Conditions) {
        if (Parameter& parameter = Parameters[condition.Parameter]; parameter.Is == Kind::Trigger)
            parameter.Value = 0;
    }
}

}  // namespace engine
