#include "engine/sound/Score.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/Element.h"
#include "engine/sound/Instruments.h"

namespace engine {
namespace {

// Sounds may be downloaded, and a few bytes must not cost minutes or gigabytes.
constexpr double LongestScore = 300;
constexpr double MostSecondsOfNotes = 10'000;

struct TrackFields : Articulation {
    std::string Notes;
    float At = 0;    ///< the beat of the first note
    float Step = 1;  ///< in beats
    float Hold = 1;  ///< the share of its length for which a note sounds before it is released
    int Repeat = 1;
    float Transpose = 0;  ///< semitones
    float Strum = 0;      ///< seconds between the notes of a chord
    float Volume = 1;
    std::vector<float> Accents{1};  ///< factors of the volume, for one note after the other and round again
    float Pan = 0;
};
BOOST_DESCRIBE_STRUCT(TrackFields, (Articulation),
                      (Notes, At, Step, Hold, Repeat, Transpose, Strum, Volume, Accents, Pan))
REQUIRED(TrackFields, Notes)

struct Range {
    std::string_view Field;
    float Min, Max;
};
constexpr Range Ranges[] = {
    {"tempo", 20, 400},      {"swing", 0, 0.25f},     {"room", 0, 1},          {"loudness", -60, 0},
    {"attack", 0.0005f, 10}, {"decay", 0, 30},        {"release", 0.002f, 10}, {"bend", -48, 48},
    {"filter", 20, 18000},   {"resonance", 0.3f, 30}, {"vibrato", 0, 12},      {"tremolo", 0, 1},
    {"rate", 0, 200},        {"at", 0, 2000},         {"step", 0.001f, 100},   {"hold", 0.01f, 16},
    {"repeat", 1, 1000},     {"transpose", -36, 36},  {"strum", 0, 1},         {"volume", 0, 10},
    {"accents", 0, 10},      {"pan", -1, 1},
};

void CheckRanges(const Element& element) {
    for (const Range& range : Ranges) {
        const std::string* text = element.Find(range.Field);
        const auto isWithin = [&](float value) { return value >= range.Min && value <= range.Max; };
        const auto values = text ? ParseAs<std::vector<float>>(*text) : std::vector{range.Min};
        if (values.empty() || !std::ranges::all_of(values, isWithin))
            throw element.Error(range.Field, fmt::format("must be from {} to {}", range.Min, range.Max));
    }
}

/// How many semitones a note lies above A4: "Bb4" and "A#4" are 1.
int SemitonesOf(std::string_view name) {
    if (name == "x")
        return 0;
    const size_t letter = std::string_view("C D EF G A B").find(name.front());
    const std::string_view sign = name.substr(1, name.size() - 2);
    if (letter == name.npos || name.back() < '0' || name.back() > '8' || (!sign.empty() && sign != "#" && sign != "b"))
        throw ContentError("'{}' is no note like C4, F#5 or Bb2", name);
    return static_cast<int>(letter) - 9 + (sign == "#") - (sign == "b") + 12 * (name.back() - '4');
}

/// Turns the words of one track into notes.
class NoteReader {
public:
    NoteReader(Score& score, const TrackFields& fields, double& secondsOfNotes)
        : _score(score), _fields(fields), _secondsOfNotes(secondsOfNotes), _beat(fields.At) {}

    std::vector<Note> Read() {
        const std::vector<std::string_view> bars = Split(_fields.Notes, "|");
        for (int round = 0; round < _fields.Repeat; ++round) {
            for (size_t bar = 0; bar < bars.size(); ++bar)
                ReadBar(bars[bar], bar + 1);
        }
        if (_notes.empty())
            throw ContentError("there are none");
        return std::move(_notes);
    }

private:
    void ReadBar(std::string_view bar, size_t number) {
        const double start = _beat;
        for (const std::string_view word : Split(bar))
            ReadWord(word);
        const double beats = _beat - start;
        if (number == 1)
            _beatsPerBar = beats;
        if (std::abs(beats - _beatsPerBar) > 0.001)
            throw ContentError("bar {} has {:g} beats, the first has {:g}", number, beats, _beatsPerBar);
    }

    void ReadWord(std::string_view word) {
        const size_t colon = word.find(':');
        const float steps = colon == word.npos ? 1 : ParseAs<float>(word.substr(colon + 1));
        if (!(steps >= 0.01f))
            throw ContentError("'{}' has no length", word);
        const double start = SecondsAt(_beat);
        _beat += double{steps} * _fields.Step;
        const double end = SecondsAt(_beat);
        if (!(end <= LongestScore))
            throw ContentError("they last longer than {} seconds", LongestScore);
        _score.Seconds = std::max(_score.Seconds, end);
        if (const std::string_view chord = word.substr(0, colon); chord != "-")
            AddChord(chord, start, static_cast<float>(end - start) * _fields.Hold);
    }

    void AddChord(std::string_view chord, double start, float seconds) {
        const float volume = _fields.Volume * _fields.Accents[_chordCount++ % _fields.Accents.size()];
        for (const std::string_view name : Split(chord, "+")) {
            const float frequency = 440 * std::exp2((static_cast<float>(SemitonesOf(name)) + _fields.Transpose) / 12);
            _secondsOfNotes += std::max(seconds + _fields.Release, 0.1f);
            if (_secondsOfNotes > MostSecondsOfNotes || start + seconds > LongestScore)
                throw ContentError("they are too many or too long");
            _notes.push_back({frequency, start, seconds, volume});
            start += _fields.Strum;
        }
    }

    double SecondsAt(double beat) const {
        const double nearnessToHalfBeat = 2 * std::abs(beat - std::round(beat));
        return (beat + _score.Swing * nearnessToHalfBeat) * 60 / _score.Tempo;
    }

    Score& _score;
    const TrackFields& _fields;
    double& _secondsOfNotes;
    double _beat;
    double _beatsPerBar = 0;
    size_t _chordCount = 0;
    std::vector<Note> _notes;
};

Track ReadTrack(const Element& element, Score& score, double& secondsOfNotes) {
    const Instrument* instrument = FindInstrument(element.Tag);
    if (!instrument)
        throw element.Error("", "there is no such instrument");
    const auto fields = element.As(TrackFields{UsualManner(*instrument)});
    CheckRanges(element);
    try {
        return {instrument, fields, fields.Pan, NoteReader(score, fields, secondsOfNotes).Read()};
    } catch (const ContentError& error) {
        throw element.Error("notes", error.what());
    }
}

}  // namespace

Score Score::Read(const ContentFile& file) {
    const auto root = Element::Read(file);
    if (root->Tag != "Sound" || root->Children.empty())
        throw root->Error("", "a sound is a <Sound> with at least one track");
    auto score = root->As<Score>();
    CheckRanges(*root);
    if (score.Loop && !score.Next.empty())
        throw root->Error("next", "what loops has no end that another piece could follow");
    double secondsOfNotes = 0;
    for (const auto& child : root->Children)
        score.Tracks.push_back(ReadTrack(*child, score, secondsOfNotes));
    return score;
}

}  // namespace engine
