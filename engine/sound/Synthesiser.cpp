#include "engine/sound/Synthesiser.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>

#include "engine/core/Errors.h"
#include "engine/sound/Instruments.h"

namespace engine {
namespace {

using Channel = std::vector<float>;

struct Stereo {
    Channel Left, Right;

    size_t Size() const { return Left.size(); }
    void Resize(size_t frames) {
        Left.resize(frames);
        Right.resize(frames);
    }
};

constexpr float RoomSeconds = 1.4f;
constexpr float HighestPeak = 0.85f;
constexpr float Inaudible = 0.001f;

size_t FramesIn(double seconds) {
    return static_cast<size_t>(std::lround(seconds * SampleRate));
}

/// How many frames a score takes to the end of its last sound.
size_t FramesOf(const Score& score) {
    double seconds = score.Seconds;
    for (const Track& track : score.Tracks) {
        for (const Note& note : track.Notes)
            seconds = std::max(seconds, note.Start + note.Seconds + track.Manner.Release);
    }
    return FramesIn(seconds + (score.Room > 0 ? RoomSeconds : 0)) + 1;
}

void AddTo(Channel& channel, size_t start, std::span<const float> samples, float volume) {
    float* target = channel.data() + start;
    for (const float sample : samples.first(std::min(samples.size(), channel.size() - start)))
        *target++ += sample * volume;
}

void AddTrack(const Track& track, Stereo& sound) {
    // A tune has few different notes, and each take of one is played only once.
    std::map<std::tuple<float, size_t, size_t>, std::vector<const Note*>> alike;
    size_t count = 0;
    for (const Note& note : track.Notes)
        alike[{note.Frequency, FramesIn(note.Seconds), count++ % TakesOf(*track.PlayedOn)}].push_back(&note);

    const float angle = (track.Pan + 1) * std::numbers::pi_v<float> / 4;
    for (const auto& [key, notes] : alike) {
        const Channel samples = PlayNote(track, *notes.front());
        for (const Note* note : notes) {
            AddTo(sound.Left, FramesIn(note->Start), samples, note->Volume * std::cos(angle));
            AddTo(sound.Right, FramesIn(note->Start), samples, note->Volume * std::sin(angle));
        }
    }
}

/// Echoes between walls at unrelated distances. Each wall dulls what it throws back and passes it to all the others.
void AddRoom(float share, Stereo& sound) {
    constexpr size_t Delays[] = {1087, 1283, 1511, 1777, 2053, 2399, 2741, 3163};
    constexpr float Brightness = 0.55f;
    constexpr float Floor = 1e-15f;  // numbers much nearer to zero are very slow to work with
    struct Wall {
        Channel Underway;
        float Reflection;
        float* Next = Underway.data();
        float* End = Next + Underway.size();
        float Echo = 0;
    };
    std::vector<Wall> walls;
    for (const size_t delay : Delays)
        walls.push_back({Channel(delay), std::pow(Inaudible, static_cast<float>(delay) / (RoomSeconds * SampleRate))});

    const std::span<Wall> all(walls);
    for (size_t frame = 0; frame < sound.Size(); ++frame) {
        float sum = 0, left = 0;
        bool isLeft = false;
        for (Wall& wall : all) {
            wall.Echo += (*wall.Next * wall.Reflection - wall.Echo) * Brightness;
            sum += wall.Echo;
            isLeft = !isLeft;
            left += isLeft ? wall.Echo : 0;
        }
        const float input = (sound.Left[frame] + sound.Right[frame]) / 4 + Floor;
        for (Wall& wall : all) {
            *wall.Next = input + wall.Echo - sum * 2 / std::size(Delays);
            if (++wall.Next == wall.End)
                wall.Next = wall.Underway.data();
        }
        sound.Left[frame] += left * share;
        sound.Right[frame] += (sum - left) * share;
    }
}

/// Lays what rings on after `length` over the beginning, where it is heard when the loop comes round.
void CloseLoop(size_t length, Stereo& sound) {
    for (size_t frame = length; frame < sound.Size(); ++frame) {
        sound.Left[frame % length] += sound.Left[frame];
        sound.Right[frame % length] += sound.Right[frame];
    }
    sound.Resize(length);
}

float PeakOf(const Stereo& sound) {
    const auto [leftMin, leftMax] = std::ranges::minmax(sound.Left);
    const auto [rightMin, rightMax] = std::ranges::minmax(sound.Right);
    return std::max({-leftMin, leftMax, -rightMin, rightMax});
}

/// Cuts off the silence at the end: whoever waits for an effect should not wait for that.
void TrimEnd(Stereo& sound) {
    const float threshold = PeakOf(sound) * Inaudible;
    size_t length = sound.Size();
    while (length > 1 && std::max(std::abs(sound.Left[length - 1]), std::abs(sound.Right[length - 1])) < threshold)
        --length;
    sound.Resize(length);
}

/// The mean level of the loudest fifth of a second, which is about as long as the ear adds up.
float LoudestLevel(const Stereo& sound) {
    constexpr size_t Window = SampleRate / 5;
    const auto power = [left = sound.Left.data(), right = sound.Right.data()](size_t frame) {
        return double{left[frame]} * left[frame] + double{right[frame]} * right[frame];
    };
    double energy = 0, most = 0;
    for (size_t frame = 0, size = sound.Size(); frame < size; ++frame) {
        energy += power(frame) - (frame >= Window ? power(frame - Window) : 0);
        most = std::max(most, energy);
    }
    return static_cast<float>(std::sqrt(most / (2 * Window)));
}

/// Uses the channel up: a piece of music is tens of megabytes, and should not be there twice.
std::vector<int16_t> ToWholeNumbers(Channel channel, float gain) {
    std::vector<int16_t> samples(channel.size());
    std::ranges::transform(channel, samples.begin(),
                           [gain](float sample) { return static_cast<int16_t>(sample * gain * SoundClip::FullScale); });
    return samples;
}

SoundClip ToClip(Stereo sound, float loudness) {
    const float level = LoudestLevel(sound);
    if (!(level > 1e-6f))
        throw ContentError("nothing of it can be heard");
    const float gain = std::min(std::pow(10.0f, loudness / 20) / level, HighestPeak / PeakOf(sound));
    const std::vector<int16_t> left = ToWholeNumbers(std::move(sound.Left), gain);
    const std::vector<int16_t> right = ToWholeNumbers(std::move(sound.Right), gain);
    SoundClip clip;
    clip.Frames.reserve(left.size());
    for (size_t frame = 0; frame < left.size(); ++frame)
        clip.Frames.emplace_back(left[frame], right[frame]);
    return clip;
}

}  // namespace

SoundClip Synthesise(const Score& score) {
    Stereo sound;
    sound.Resize(FramesOf(score));
    for (const Track& track : score.Tracks)
        AddTrack(track, sound);
    if (score.Room > 0)
        AddRoom(score.Room, sound);
    if (score.Loop)
        CloseLoop(std::max<size_t>(FramesIn(score.Seconds), 1), sound);
    else
        TrimEnd(sound);
    SoundClip clip = ToClip(std::move(sound), score.Loudness);
    clip.Next = score.Next;
    return clip;
}

}  // namespace engine
