#pragma once

namespace engine {

enum class SoundBus { Effects, Music };

/// Values outside their range count as its nearest end.
struct SoundOptions {
    float Volume = 1;  ///< 0 to 1
    float Pan = 0;     ///< -1 is left, 1 right
    float Pitch = 1;   ///< the speed, 0.1 to 4: 2 is an octave up
};

}  // namespace engine
