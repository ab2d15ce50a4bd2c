#include "engine/sound/SoundDevice.h"

#include <SDL.h>
#include <spdlog/spdlog.h>

#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"

namespace engine {
namespace {

constexpr int FramesPerBuffer = 1024;  // 23 ms: a tap sounds at once, and a busy machine still keeps up

void FillBuffer(void* mixer, Uint8* buffer, int bytes) {
    static_cast<Mixer*>(mixer)->Mix({reinterpret_cast<Vec2*>(buffer), bytes / sizeof(Vec2)});
}

}  // namespace

SoundDevice::SoundDevice() : _mixer(std::make_unique<Mixer>()), _hasDriver(SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
    const SDL_AudioSpec format{.freq = SampleRate,
                               .format = AUDIO_F32SYS,
                               .channels = 2,
                               .samples = FramesPerBuffer,
                               .callback = FillBuffer,
                               .userdata = _mixer.get()};
    if (_hasDriver)
        _device = SDL_OpenAudioDevice(nullptr, false, &format, nullptr, 0);
    if (!IsOpen()) {
        spdlog::info("Playing without sound: {}", SDL_GetError());
        return;
    }
    Sound::SetOutput(_mixer.get());
    SDL_PauseAudioDevice(_device, false);
}

SoundDevice::~SoundDevice() {
    if (IsOpen()) {
        Sound::SetOutput(nullptr);
        SDL_CloseAudioDevice(_device);
    }
    if (_hasDriver)
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

}  // namespace engine
