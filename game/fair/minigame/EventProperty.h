#pragma once

#include "engine/core/Event.h"
#include "game/Game.h"

namespace game {

/// A value that tells of every write, also of one that changes nothing.
template <class T>
class EventProperty {
public:
    Event<T> OnValueChange;

    explicit EventProperty(T value = {}) : _value(value) {}

    T Value() const { return _value; }
    void Set(T value) {
        _value = value;
        OnValueChange.Raise(value);
    }

private:
    T _value;
};

}  // namespace game
