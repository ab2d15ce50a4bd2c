#pragma once

#include <array>
#include <cstdint>
#include <mutex>
#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundOptions.h"

namespace engine {

/// Adds up the clips that play. It knows no device, and `Mix` may be called from another thread than the rest.
/// Every change of level takes a few milliseconds, because a jump is heard as a click.
class Mixer {
public:
    using VoiceId = int64_t;
    static constexpr VoiceId NoVoice = 0;

    struct Playback {
        SoundOptions Options;
        SoundBus Bus = SoundBus::Effects;
        bool IsLooping = false;
        float StartSeconds = 0;
        float FadeInSeconds = 0;
    };

    VoiceId Start(Asset<SoundClip> clip, const Playback& playback);
    /// Fades a voice out. Harmless for one that has ended.
    void Stop(VoiceId voice, float fadeOutSeconds = 0);
    void StopAll();
    /// How long a voice will still sound: 0 if it has ended, and infinite if it loops.
    float SecondsLeft(VoiceId voice);

    void SetVolume(SoundBus bus, float volume);
    void SetPaused(bool isPaused);

    /// Fills the next frames, left and right from -1 to 1, however much plays at once.
    void Mix(std::span<Vec2> frames);

private:
    /// A level on its way to another.
    struct Ramp {
        float Value = 1, Target = 1, Step = 0;

        void MoveTo(float target, float seconds = 0);
        float After(size_t frames) const;
        void Advance(size_t frames) { Value = After(frames); }
    };

    struct Voice {
        VoiceId Id;
        Asset<SoundClip> Clip;
        SoundBus Bus;
        bool IsLooping;
        Vec2 Gain;
        double Position, Speed;  ///< in frames of the clip
        Ramp Fade;               ///< from 0 to 1; heard squared, which the ear takes for even

        bool HasEnded() const;
    };

    void Add(Voice& voice, std::span<Vec2> frames) const;
    void Limit(std::span<Vec2> frames);

    std::mutex _mutex;
    std::vector<Voice> _voices;
    VoiceId _lastId = NoVoice;
    std::array<Ramp, 2> _buses;
    Ramp _master;
    float _limiterGain = 1;
};

}  // namespace engine
