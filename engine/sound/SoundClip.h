#pragma once

#include <vector>

#include <glm/ext/vector_int2_sized.hpp>

#include "engine/assets/Assets.h"

namespace engine {

/// Frames a second, of all clips and of the mixer.
constexpr int SampleRate = 44100;

/// A sound in memory: a recording, or a score (see Score.h) as the synthesiser plays it.
struct SoundClip {
    static constexpr std::string_view Extensions[] = {".xml", ".wav"};
    static Asset<SoundClip> Decode(const ContentFile& file);

    static constexpr float FullScale = 32767;

    std::vector<glm::i16vec2> Frames;  ///< left and right; never empty
    std::string Next;                  ///< what plays after it (see Score.h); none for a recording

    float Seconds() const { return static_cast<float>(Frames.size()) / SampleRate; }
};

}  // namespace engine
