/*
 * Turns a time into a value by way of keys in rising order. `Parse` builds the keys from text, the
 * constructor refuses them if they are out of order, and `At` relies on that order for its binary
 * search. Between two keys it follows the easing of the later one or, without that, a cubic with
 * slopes from `SlopeAt`.
 */
#include "engine/motion/Curve.h"

#include <algorithm>

#include "engine/core/Parse.h"

namespace engine {

Curve::Curve(std::vector<Key> keys) : _keys(std::move(keys)) {
    if (const auto key = std::ranges::adjacent_find(_keys, std::greater_equal(), &Key::Time); key != _keys.end())
        throw ContentError("the key at {} is not later than the one before", key[1].Time);
}

float Curve::At(float time) const {
    if (_keys.empty())
        return time;
    const size_t next = std::ranges::upper_bound(_keys, time, {}, &Key::Time) - _keys.begin();
    if (next == 0 || next == _keys.size())
        return next == 0 ? _keys.front().Value : _keys.back().Value;

    const Key &from = _keys[next - 1], &to = _keys[next];
    const float share = InverseLerp(from.Time, to.Time, time), rest = 1 - share;
    if (to.Arrival)
        return Blend(from.Value, to.Value, Eased(*to.Arrival, share));
    // The Hermite form of a cubic: smoothstep carries the values and this term, which is 0 at both
    // keys, adds the slopes. Two such segments that meet at a key share its slope, so there is no
    // kink.
    const float bend = (to.Time - from.Time) * share * rest * (SlopeAt(next - 1) * rest - SlopeAt(next) * share);
    return Blend(from.Value, to.Value, share * share * (3 - 2 * share)) + bend;
}

float Curve::SlopeAt(size_t key) const {
    const auto slopeAfter = [&](size_t index) {
        return (_keys[index + 1].Value - _keys[index].Value) / (_keys[index + 1].Time - _keys[index].Time);
    };
    // An end key has only one segment, which then counts as both sides. Inner slopes of 1 and 3
    // give 2 * 1 * 3 / 4 = 1.5.
    const float before = slopeAfter(key == 0 ? 0 : key - 1);
    const float after = slopeAfter(std::min(key, _keys.size() - 2));
    // The harmonic mean stays below twice the gentler slope, which is what rules out overshooting.
    return before * after > 0 ? 2 * before * after / (before + after) : 0;
}

void Parse(std::string_view text, Curve& curve) {
    if (const std::optional<Ease> ease = EnumByName<Ease>(text)) {
        curve = Curve({{0, 0}, {1, 1, ease}});
        return;
    }
    std::vector<Curve::Key> keys;
    for (const std::string_view key : Split(text, ",")) {
        const std::vector<std::string_view> words = Split(key);
        if (words.size() != 2 && words.size() != 3)
            throw ContentError("'{}' is no key of a time, a value and perhaps an easing", key);
        keys.push_back({ParseAs<float>(words[0]), ParseAs<float>(words[1])});
        if (words.size() == 3)
            keys.back().Arrival = ParseAs<Ease>(words[2]);
    }
    // Assigned last, so that `curve` keeps its old keys if the text throws.
    curve = Curve(std::move(keys));
}

}  // namespace engine
