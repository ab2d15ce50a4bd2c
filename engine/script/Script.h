#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>

#include "engine/core/Errors.h"
#include "engine/script/ScriptValue.h"

namespace engine {

struct ScriptLimits {
    /// How many instructions one run may take with all that it calls; 0 for no limit, and none of time either. With a
    /// limit there are no metatables, and a library call that could take long is refused.
    int64_t Instructions = 1'000'000;
    /// How many seconds of the processor's time one run may take: a few instructions on long texts take long as well.
    double Seconds = 1;
    /// How much memory everything that the scripts hold may take.
    size_t Bytes = 16 << 20;
};

/// A Lua state for scripts that may come from anywhere: it has the base, math, string and table libraries, and reaches
/// nothing outside but the registered functions. `math.random` draws from `Random::Shared`.
///
/// Whatever goes wrong in a script is thrown as one ContentError, "<name>:<line>: <what>", and the state stays usable.
class Script {
public:
    explicit Script(ScriptLimits limits = {});
    ~Script();

    /// Makes a function or lambda a global. It may take and return what `ScriptValue::As` knows, and return a tuple
    /// for several results. It may run further scripts; what it throws becomes an error of the calling script.
    template <class Function>
    void Register(std::string name, Function function) {
        Add(std::move(name), Adapt(std::function(std::move(function))));
    }

    void SetGlobal(const std::string& name, const ScriptValue& value);

    /// Runs statements and gives the first value that they return.
    ScriptValue Run(std::string_view code, std::string_view name);
    ScriptValue Evaluate(std::string_view expression, std::string_view name);
    /// Whether an expression gives true, or the text "true" in any letter case. Numbers and tables are not true.
    bool IsTrue(std::string_view expression, std::string_view name);

    /// An expression that was compiled to be asked often. It lives as long as its script.
    struct Expression {
        int Place;
        std::string Name;
    };
    Expression Compile(std::string_view expression, std::string_view name);
    bool IsTrue(const Expression& expression);

    /// `Check` and `CheckExpression` compile without running: they throw for a syntax error only.
    void Check(std::string_view code, std::string_view name);
    void CheckExpression(std::string_view expression, std::string_view name);

private:
    using Values = ScriptValue::List;
    using HostFunction = std::function<Values(const Values&)>;
    struct State;

    template <class T>
    static T Argument(const Values& arguments, size_t index) {
        try {
            return index < arguments.size() ? arguments[index].As<T>() : ScriptValue().As<T>();
        } catch (const ContentError& error) {
            throw ContentError("argument {}: {}", index + 1, error.what());
        }
    }

    template <class... Args, size_t... Index>
    static std::tuple<Args...> Arguments([[maybe_unused]] const Values& values, std::index_sequence<Index...>) {
        return {Argument<Args>(values, Index)...};
    }

    template <class Result, class... Args>
    static HostFunction Adapt(std::function<Result(Args...)> function) {
        return [function = std::move(function)](const Values& values) -> Values {
            auto arguments = Arguments<std::decay_t<Args>...>(values, std::index_sequence_for<Args...>());
            if constexpr (std::is_void_v<Result>) {
                std::apply(function, std::move(arguments));
                return {};
            } else if constexpr (IsInstanceOf<Result, std::tuple>) {
                const auto toValues = [](const auto&... results) { return Values{ScriptValue(results)...}; };
                return std::apply(toValues, std::apply(function, std::move(arguments)));
            } else {
                return Values(1, ScriptValue(std::apply(function, std::move(arguments))));
            }
        };
    }

    void Add(std::string name, HostFunction function);

    std::unique_ptr<State> _state;
};

}  // namespace engine
