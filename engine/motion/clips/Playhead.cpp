/*
 * Moves through a clip and collects the events passed, taking their list from the back when time
 * runs backwards. `_hasLeft` keeps an event at a stopping place from being collected again by the
 * next move.
 */
#include "engine/motion/clips/Playhead.h"

#include <algorithm>
#include <cmath>

namespace engine {

void Playhead::Seek(float time) {
    _time = std::clamp(time, 0.0f, Seconds());
    _isPlaced = true;
    _hasLeft = false;
}

Playhead::Passage Playhead::Advance(float seconds) {
    Passage passage;
    // Without a length this goes on, so a missing clip ends at once, even in a step of 0.
    if (seconds == 0 && Seconds() > 0)
        return passage;
    const bool isForward = seconds >= 0;
    const float start = isForward ? 0 : Seconds(), end = Seconds() - start;
    if (!_isPlaced)
        Seek(start);

    // From 1.5 in a clip of 2 seconds, a step of 1 goes 0.5 beyond the end; a loop then spends
    // that from its start.
    const float beyond = std::abs(seconds) - std::abs(end - _time);
    passage.ReachedEnd = beyond >= 0;
    MoveTo(passage.ReachedEnd ? end : _time + seconds, isForward, passage);
    if (passage.ReachedEnd && Loops && Seconds() > 0) {
        Seek(start);
        if (const float rest = std::fmod(beyond, Seconds()); rest > 0)
            MoveTo(isForward ? rest : start - rest, isForward, passage);
    }
    return passage;
}

void Playhead::MoveTo(float time, bool isForward, Passage& passage) {
    const auto [earlier, later] = std::minmax(_time, time);
    for (size_t index = 0, count = _clip ? _clip->Events.size() : 0; index < count; ++index) {
        const Clip::Event& event = _clip->Events[isForward ? index : count - 1 - index];
        if (event.Time == _time ? !_hasLeft : earlier <= event.Time && event.Time <= later)
            passage.Events.push_back(&event);
    }
    _time = time;
    _hasLeft = true;
}

}  // namespace engine
