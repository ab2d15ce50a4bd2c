#pragma once

#include <cstdint>
#include <memory>

namespace engine {

class Mixer;

/// The loudspeakers: `Sound` is heard for as long as this lives. Where the machine has none, that is logged and the
/// program goes on in silence.
class SoundDevice {
public:
    SoundDevice();
    ~SoundDevice();

    bool IsOpen() const { return _device != 0; }

private:
    std::unique_ptr<Mixer> _mixer;
    bool _hasDriver = false;
    uint32_t _device = 0;
};

}  // namespace engine
