#include "engine/sound/SoundClip.h"

#include <SDL.h>

#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "engine/sound/Synthesiser.h"

namespace engine {
namespace {

SoundClip ReadRecording(const ContentFile& file) {
    const std::string bytes = file.Read();
    SDL_AudioSpec format{};
    Uint8* samples = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &format, &samples, &size))
        throw ContentError("{} is no recording: {}", file.Path, SDL_GetError());
    const std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> freeSamples(samples, SDL_FreeWAV);
    if (format.freq < 4000 || format.freq > 192'000)
        throw ContentError("{} claims {} samples a second", file.Path, format.freq);

    const std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> converter(
        SDL_NewAudioStream(format.format, format.channels, format.freq, AUDIO_S16SYS, 2, SampleRate),
        SDL_FreeAudioStream);
    if (!converter || SDL_AudioStreamPut(converter.get(), samples, static_cast<int>(size)) != 0 ||
        SDL_AudioStreamFlush(converter.get()) != 0)
        throw ContentError("{} cannot be converted: {}", file.Path, SDL_GetError());

    const int convertedSize = SDL_AudioStreamAvailable(converter.get());
    SoundClip clip;
    clip.Frames.resize(convertedSize / sizeof(glm::i16vec2));
    if (clip.Frames.empty() || SDL_AudioStreamGet(converter.get(), clip.Frames.data(), convertedSize) != convertedSize)
        throw ContentError("{} holds no sound", file.Path);
    return clip;
}

}  // namespace

Asset<SoundClip> SoundClip::Decode(const ContentFile& file) {
    const bool isRecording = ToLower(file.Path).ends_with(".wav");
    return std::make_shared<SoundClip>(isRecording ? ReadRecording(file) : Synthesise(Score::Read(file)));
}

}  // namespace engine
