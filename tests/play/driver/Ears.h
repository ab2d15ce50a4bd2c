#pragma once

#include "engine/core/Object.h"
#include "engine/sound/Mixer.h"

namespace play {

using namespace engine;

/// Stands in for the loudspeakers for as long as it lives, frame by frame. What played before it came is not heard.
class Ears : public Object {
public:
    Ears();
    ~Ears() override;

    /// The root mean square of all that was heard since the last call.
    float TakeLoudness();

private:
    void Listen(float seconds);

    Mixer _mixer;
    double _energy = 0;
    size_t _samples = 0;
};

}  // namespace play
