#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr float ShortestRamp = 0.01f;

/// Like `std::clamp`, but what is no number becomes `min`.
float Within(float value, float min, float max) {
    return value > min ? std::min(value, max) : min;
}

}  // namespace

void Mixer::Ramp::MoveTo(float target, float seconds) {
    Target = target;
    Step = std::abs(Target - Value) / (std::max(ShortestRamp, seconds) * SampleRate);
}

float Mixer::Ramp::After(size_t frames) const {
    const float way = Step * static_cast<float>(frames);
    return std::clamp(Target, Value - way, Value + way);
}

bool Mixer::Voice::HasEnded() const {
    return Position >= static_cast<double>(Clip->Frames.size()) || (Fade.Target == 0 && Fade.Value == 0);
}

Mixer::VoiceId Mixer::Start(Asset<SoundClip> clip, const Playback& playback) {
    const float pan = Within(playback.Options.Pan, -1, 1);
    const Vec2 sides(std::min(1 - pan, 1.0f), std::min(1 + pan, 1.0f));
    const double start = double{Within(playback.StartSeconds, 0, 1e6f)} * SampleRate;
    Voice voice{.Clip = clip,
                .Bus = playback.Bus,
                .IsLooping = playback.IsLooping,
                .Gain = sides * Within(playback.Options.Volume, 0, 1) / SoundClip::FullScale,
                .Position = std::fmod(start, static_cast<double>(clip->Frames.size())),
                .Speed = Within(playback.Options.Pitch, 0.1f, 4)};
    // An effect keeps its sharp beginning; a loop begins in the middle of a wave.
    if (playback.FadeInSeconds > 0 || playback.IsLooping || start > 0) {
        voice.Fade.Value = 0;
        voice.Fade.MoveTo(1, playback.FadeInSeconds);
    }

    const std::scoped_lock lock(_mutex);
    voice.Id = ++_lastId;
    return _voices.emplace_back(std::move(voice)).Id;
}

void Mixer::Stop(VoiceId voice, float fadeOutSeconds) {
    const std::scoped_lock lock(_mutex);
    if (const auto found = std::ranges::find(_voices, voice, &Voice::Id); found != _voices.end())
        found->Fade.MoveTo(0, fadeOutSeconds);
}

void Mixer::StopAll() {
    const std::scoped_lock lock(_mutex);
    for (Voice& voice : _voices)
        voice.Fade.MoveTo(0);
}

float Mixer::SecondsLeft(VoiceId voice) {
    const std::scoped_lock lock(_mutex);
    const auto found = std::ranges::find(_voices, voice, &Voice::Id);
    if (found == _voices.end())
        return 0;
    const double frames = static_cast<double>(found->Clip->Frames.size()) - found->Position;
    return found->IsLooping ? INFINITY : static_cast<float>(frames / (found->Speed * SampleRate));
}

void Mixer::SetVolume(SoundBus bus, float volume) {
    const std::scoped_lock lock(_mutex);
    _buses[static_cast<int>(bus)].MoveTo(volume);
}

void Mixer::SetPaused(bool isPaused) {
    const std::scoped_lock lock(_mutex);
    _master.MoveTo(isPaused ? 0 : 1);
}

void Mixer::Mix(std::span<Vec2> frames) {
    std::ranges::fill(frames, Vec2(0));
    const std::scoped_lock lock(_mutex);
    if (_master.Target > 0 || _master.Value > 0) {
        for (Voice& voice : _voices)
            Add(voice, frames);
        Limit(frames);
    }
    std::erase_if(_voices, [](const Voice& voice) { return voice.HasEnded(); });
    _master.Advance(frames.size());
    for (Ramp& bus : _buses)
        bus.Advance(frames.size());
}

void Mixer::Add(Voice& voice, std::span<Vec2> frames) const {
    const auto& source = voice.Clip->Frames;
    const auto length = static_cast<double>(source.size());
    const Ramp& bus = _buses[static_cast<int>(voice.Bus)];
    for (size_t frame = 0; frame < frames.size() && voice.Position < length; ++frame) {
        const auto index = static_cast<size_t>(voice.Position);
        const size_t next = index + 1 < source.size() ? index + 1 : voice.IsLooping ? 0 : index;
        const auto between = static_cast<float>(voice.Position - static_cast<double>(index));
        const float fade = voice.Fade.After(frame);
        const float level = fade * fade * bus.After(frame) * _master.After(frame);
        frames[frame] += glm::mix(Vec2(source[index]), Vec2(source[next]), between) * voice.Gain * level;

        voice.Position += voice.Speed;
        if (voice.IsLooping && voice.Position >= length)
            voice.Position = std::fmod(voice.Position, length);
    }
    voice.Fade.Advance(frames.size());
}

/// Turns everything down at once where the sum is too loud, and slowly up again.
void Mixer::Limit(std::span<Vec2> frames) {
    constexpr float Ceiling = 0.98f;
    constexpr float RecoveryPerFrame = 2.0f / SampleRate;
    for (Vec2& frame : frames) {
        const float peak = std::max({std::abs(frame.x), std::abs(frame.y), Ceiling});
        _limiterGain = std::min(_limiterGain + RecoveryPerFrame, Ceiling / peak);
        frame *= _limiterGain;
    }
}

}  // namespace engine
