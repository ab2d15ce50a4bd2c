#pragma once

#include <vector>

#include "engine/motion/clips/Clip.h"

namespace engine {

/// A place in a clip, and what lies on its way. A missing clip has no length.
class Playhead {
public:
    struct Passage {
        std::vector<const Clip::Event*> Events;
        bool ReachedEnd = false;  ///< of the clip or of one of its loops; backwards, that is its start
    };

    Playhead() = default;
    /// Stands at the clip's start, or at its end if it first moves backwards.
    explicit Playhead(Asset<Clip> clip) : Loops(clip && clip->Loops), _clip(std::move(clip)) {}

    bool Loops = false;

    const Asset<Clip>& Played() const { return _clip; }
    float Seconds() const { return _clip ? _clip->Seconds : 0; }
    float Time() const { return _time; }

    /// Leaps to a time, over the events between. Those at this very time are still to come.
    void Seek(float time);
    /// Moves by a time that may be negative, through one loop's end at most.
    Passage Advance(float seconds);

private:
    void MoveTo(float time, bool isForward, Passage& passage);

    Asset<Clip> _clip;
    float _time = 0;
    bool _isPlaced = false;
    bool _hasLeft = false;  // whether the events at `_time` are behind it
};

}  // namespace engine
