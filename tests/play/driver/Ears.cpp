#include "tests/play/driver/Ears.h"

#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"

namespace play {

Ears::Ears() {
    Sound::SetOutput(&_mixer);
    Clock::OnTick().Add(this, &Ears::Listen);
}

Ears::~Ears() {
    Sound::SetOutput(nullptr);
}

float Ears::TakeLoudness() {
    const size_t samples = std::max<size_t>(std::exchange(_samples, 0), 1);
    return static_cast<float>(std::sqrt(std::exchange(_energy, 0) / static_cast<double>(samples)));
}

void Ears::Listen(float seconds) {
    std::vector<Vec2> frames(static_cast<size_t>(seconds * SampleRate));
    _mixer.Mix(frames);
    for (const Vec2& frame : frames)
        _energy += glm::dot(frame, frame);
    _samples += 2 * frames.size();
}

}  // namespace play
