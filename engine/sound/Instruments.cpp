#include "engine/sound/Instruments.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

#include "engine/core/Random.h"
#include "engine/sound/SoundClip.h"

namespace engine {

/// One of the sine waves that a note consists of.
struct Partial {
    float Ratio;  ///< to the note's frequency; whole for held instruments
    float Level;
    float Damping = 1;  ///< how many times faster than the note it dies away, for struck instruments
};

struct Instrument {
    std::string_view Name;
    void (*Generate)(const Track& track, const Note& note, std::span<float> samples);
    std::vector<Partial> Partials;
    Articulation Manner;
    size_t Takes = 1;  ///< see `TakesOf`
};

namespace {

constexpr double Turn = 2 * std::numbers::pi;
constexpr float HighestFrequency = 16000;
constexpr float DiedAway = 0.001f;
/// Pitch and filter move slowly, so they are worked out only once for so many samples.
constexpr size_t SamplesPerBlock = 16;

/// The factor from one sample to the next by which a level dies away in so many seconds.
double DecayPerSample(double seconds) {
    return seconds > 0 ? std::pow(DiedAway, 1 / (seconds * SampleRate)) : 1;
}

/// The value at `share` of the way through evenly spread points.
float Along(const std::vector<float>& points, float share) {
    if (points.empty())
        return 0;
    const float place = std::min(share, 1.0f) * static_cast<float>(points.size() - 1);
    const auto index = static_cast<size_t>(place);
    return std::lerp(points[index], points[std::min(index + 1, points.size() - 1)], place - std::floor(place));
}

float SmoothStep(float share) {
    return share * share * (3 - 2 * share);
}

/// Calls `visit(block, seconds)` for the samples in short blocks.
template <class Visit>
void ForEachBlock(std::span<float> samples, Visit visit) {
    for (size_t first = 0; first < samples.size(); first += SamplesPerBlock) {
        const float seconds = static_cast<float>(first) / SampleRate;
        visit(samples.subspan(first, std::min(SamplesPerBlock, samples.size() - first)), seconds);
    }
}

enum class Pass { Low, Band };

/// A state-variable filter, which stays stable while its frequency moves.
void ApplyFilter(Pass pass, const Articulation& manner, const Note& note, std::span<float> samples) {
    if (manner.Filter.empty())
        return;
    const double damping = 1 / manner.Resonance;
    double bandState = 0, lowState = 0;
    ForEachBlock(samples, [&](std::span<float> block, float seconds) {
        const double gain = std::tan(Turn / 2 * Along(manner.Filter, seconds / note.Seconds) / SampleRate);
        const double scale = 1 / (1 + gain * (gain + damping));
        for (float& sample : block) {
            const double band = (bandState + gain * (sample - lowState)) * scale;
            const double low = lowState + gain * band;
            bandState = 2 * band - bandState;
            lowState = 2 * low - lowState;
            sample = static_cast<float>(pass == Pass::Low ? low : band);
        }
    });
}

void ApplyDecayAndTremolo(const Articulation& manner, std::span<float> samples) {
    const double decay = DecayPerSample(manner.Decay);
    double level = 1, phase = 0;
    for (float& sample : samples) {
        const double dip = manner.Tremolo > 0 ? manner.Tremolo * (1 - std::cos(phase)) / 2 : 0;
        sample *= static_cast<float>(level * (1 - dip));
        level *= decay;
        phase += Turn * manner.Rate / SampleRate;
    }
}

/// Strings, bars and bells: each partial rings out by itself.
void Strike(const Track& track, const Note& note, std::span<float> samples) {
    for (const Partial& partial : track.PlayedOn->Partials) {
        const double frequency = note.Frequency * partial.Ratio;
        if (frequency > HighestFrequency)
            continue;
        const double angle = Turn * frequency / SampleRate;
        const double decaySeconds = track.Manner.Decay / partial.Damping;
        const double decay = DecayPerSample(decaySeconds);
        const auto audible = decaySeconds > 0 ? static_cast<size_t>(1.5 * decaySeconds * SampleRate) : samples.size();
        // A dying sine wave follows from its last two values.
        const double lastWeight = 2 * decay * std::cos(angle), earlierWeight = decay * decay;
        double value = 0, earlier = -partial.Level * std::sin(angle) / decay;
        for (float& sample : samples.first(std::min(audible, samples.size()))) {
            sample += static_cast<float>(value);
            const double next = lastWeight * value - earlierWeight * earlier;
            earlier = value;
            value = next;
        }
    }
}

/// One period of a held instrument's wave, with its first value once more at the end.
std::vector<float> WaveOf(const Instrument& instrument, float highestPitch) {
    constexpr int Steps = 2048;
    std::vector<float> wave(Steps + 1);
    for (const Partial& partial : instrument.Partials) {
        for (int step = 0; step <= Steps && partial.Ratio * highestPitch < HighestFrequency; ++step)
            wave[step] += partial.Level * static_cast<float>(std::sin(Turn * partial.Ratio * step / Steps));
    }
    return wave;
}

/// Winds and voices: one wave, whose pitch and colour may move.
template <Pass Colour>
void Hold(const Track& track, const Note& note, std::span<float> samples) {
    constexpr float VibratoOnset = 0.3f;
    const Articulation& manner = track.Manner;
    const float highestBend = manner.Bend.empty() ? 0 : std::ranges::max(manner.Bend);
    const std::vector<float> wave = WaveOf(*track.PlayedOn, note.Frequency * std::exp2(highestBend / 12));
    const auto period = static_cast<double>(wave.size() - 1);
    double place = 0;
    ForEachBlock(samples, [&](std::span<float> block, float seconds) {
        const double vibrato = std::min(seconds / VibratoOnset, 1.0f) * std::sin(Turn * manner.Rate * seconds);
        const double semitones = Along(manner.Bend, seconds / note.Seconds) + manner.Vibrato * vibrato;
        const double speed = std::min(note.Frequency * std::exp2(semitones / 12) / SampleRate, 0.5) * period;
        for (float& sample : block) {
            const auto index = static_cast<size_t>(place);
            const auto between = static_cast<float>(place - static_cast<double>(index));
            sample = wave[index] + (wave[index + 1] - wave[index]) * between;
            place += speed;
            if (place >= period)
                place -= period;
        }
    });
    ApplyFilter(Colour, manner, note, samples);
    ApplyDecayAndTremolo(manner, samples);
}

void Hiss(const Track& track, const Note& note, std::span<float> samples) {
    Random random(1 + static_cast<uint32_t>(note.Start * SampleRate));
    for (float& sample : samples)
        sample = random.Range(-1.0f, 1.0f);
    ApplyFilter(Pass::Band, track.Manner, note, samples);
    ApplyDecayAndTremolo(track.Manner, samples);
}

/// A string plucked at a fifth of its length or so: the higher a harmonic, the weaker and shorter.
std::vector<Partial> StringPartials() {
    std::vector<Partial> partials;
    for (float harmonic = 1; harmonic <= 14; ++harmonic) {
        const float level = 1.3f * std::sin(harmonic * 0.58f) / std::pow(harmonic, 1.5f);
        partials.push_back({harmonic, level, 0.6f + 0.4f * harmonic});
    }
    return partials;
}

std::vector<Partial> SawPartials(int count) {
    std::vector<Partial> partials;
    for (float harmonic = 1; harmonic <= static_cast<float>(count); ++harmonic)
        partials.push_back({harmonic, 0.6f / harmonic});
    return partials;
}

const Instrument Instruments[] = {
    {"Pluck", Strike, StringPartials(), {.Decay = 2.2f, .Release = 0.12f}},
    {"Bass",
     Strike,
     {{1, 0.9f}, {2, 0.5f, 1.4f}, {3, 0.2f, 2.2f}, {4, 0.09f, 3.5f}, {5, 0.04f, 5}},
     {.Attack = 0.008f, .Decay = 2.4f, .Release = 0.1f}},
    {"Marimba",
     Strike,
     {{1, 1}, {2, 0.06f, 2}, {4, 0.25f, 4}, {9.9f, 0.05f, 12}},
     {.Attack = 0.002f, .Decay = 1.3f, .Release = 0.5f}},
    {"Bell",
     Strike,
     {{1, 1}, {2, 0.2f, 1.6f}, {2.76f, 0.14f, 3.5f}, {5.4f, 0.07f, 7}},
     {.Attack = 0.001f, .Decay = 1.6f, .Release = 1}},
    {"Wood",
     Strike,
     {{1, 1}, {1.58f, 0.55f, 1.4f}, {2.71f, 0.4f, 2}, {4.2f, 0.22f, 3}, {6.9f, 0.1f, 4}},
     {.Attack = 0.001f, .Decay = 0.13f, .Release = 0.1f}},
    {"Sine", Hold<Pass::Low>, {{1, 1}}, {}},
    {"Flute",
     Hold<Pass::Low>,
     {{1, 0.9f}, {2, 0.2f}, {3, 0.09f}, {4, 0.025f}, {5, 0.01f}},
     {.Attack = 0.045f, .Decay = 12, .Release = 0.12f, .Vibrato = 0.11f}},
    {"Horn",
     Hold<Pass::Low>,
     SawPartials(16),
     {.Attack = 0.025f, .Decay = 8, .Release = 0.1f, .Filter = {1500, 2600, 2000, 1500}}},
    {"Voice", Hold<Pass::Low>, SawPartials(48), {.Attack = 0.03f, .Filter = {900}, .Resonance = 4}},
    // A mouth rings at two or three pitches at once, which make the vowel: each is a track.
    {"Mouth", Hold<Pass::Band>, SawPartials(48), {.Attack = 0.03f, .Filter = {900}, .Resonance = 5}},
    {"Noise", Hiss, {}, {}, 7},
};

}  // namespace

const Instrument* FindInstrument(std::string_view name) {
    const auto found = std::ranges::find(Instruments, name, &Instrument::Name);
    return found == std::end(Instruments) ? nullptr : found;
}

const Articulation& UsualManner(const Instrument& instrument) {
    return instrument.Manner;
}

size_t TakesOf(const Instrument& instrument) {
    return instrument.Takes;
}

std::vector<float> PlayNote(const Track& track, const Note& note) {
    const auto attack = static_cast<size_t>(track.Manner.Attack * SampleRate);
    const auto release = static_cast<size_t>(track.Manner.Release * SampleRate);
    std::vector<float> samples(static_cast<size_t>(note.Seconds * SampleRate) + release);
    track.PlayedOn->Generate(track, note, samples);
    for (size_t index = 0; index < std::min(attack, samples.size()); ++index)
        samples[index] *= SmoothStep(static_cast<float>(index) / static_cast<float>(attack));
    for (size_t index = 0; index < release; ++index)
        samples[samples.size() - 1 - index] *= SmoothStep(static_cast<float>(index) / static_cast<float>(release));
    return samples;
}

}  // namespace engine
