#pragma once

#include <functional>

#include "engine/core/Object.h"

namespace engine {

/// A function that is kept for later, with its owner: `{this, [this](bool isConfirmed) { … }}`.
/// Calling one that is empty, or whose owner is gone, does nothing.
template <class... Args>
class Callback {
public:
    Callback() = default;
    Callback(const Object* owner, std::function<void(Args...)> function)
        : _owner(owner), _function(std::move(function)) {}

    explicit operator bool() const { return _function && _owner.IsAlive(); }

    void operator()(Args... args) const {
        if (!*this)
            return;
        // A copy runs, since the function may put another callback in the place of this one.
        const std::function<void(Args...)> function = _function;
        function(args...);
    }

private:
    Lifetime _owner;
    std::function<void(Args...)> _function;
};

}  // namespace engine
