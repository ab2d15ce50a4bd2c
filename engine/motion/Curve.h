#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/motion/Ease.h"

namespace engine {

/// A number over time, from keys. It runs smoothly through them without overshooting, and is level outside them.
///
/// In content each key is a time and a value, and may name the easing that leads to it instead:
/// "0 0, 0.6 1.1, 1 1 in-quad". The name of an easing alone, "out-back", is that easing from (0, 0) to (1, 1).
class Curve {
public:
    struct Key {
        float Time = 0;
        float Value = 0;
        std::optional<Ease> Arrival;
    };

    Curve() = default;
    /// Throws a ContentError unless the times rise.
    explicit Curve(std::vector<Key> keys);

    bool IsEmpty() const { return _keys.empty(); }
    /// The value at a time; without keys, the time itself.
    float At(float time) const;

private:
    float SlopeAt(size_t key) const;

    std::vector<Key> _keys;
};

void Parse(std::string_view text, Curve& curve);

}  // namespace engine
