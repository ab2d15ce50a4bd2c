#pragma once

#include <string>
#include <vector>

#include "engine/assets/Files.h"
#include "engine/core/Describe.h"
#include "engine/core/LinkTo.h"

namespace engine {

struct Instrument;

/// How a track's instrument is played. Times are seconds; a list runs evenly over the length of each note.
struct Articulation {
    float Attack = 0.003f;
    float Decay = 0;            ///< until it has died away by itself; 0 for never
    float Release = 0.05f;      ///< after the note's end
    std::vector<float> Bend;    ///< semitones; not for struck instruments, like all that follows
    std::vector<float> Filter;  ///< hertz: a tone loses what is above; a noise or a mouth keeps what is near
    float Resonance = 0.7f;     ///< from 3 on the filter sounds like a mouth
    float Vibrato = 0;          ///< semitones
    float Tremolo = 0;          ///< 0 to 1
    float Rate = 5;             ///< of vibrato and tremolo, in hertz
};
BOOST_DESCRIBE_STRUCT(Articulation, (), (Attack, Decay, Release, Bend, Filter, Resonance, Vibrato, Tremolo, Rate))

struct Note {
    float Frequency = 0;
    double Start = 0;  ///< seconds
    float Seconds = 0;
    float Volume = 1;
};

struct Track {
    const Instrument* PlayedOn = nullptr;
    Articulation Manner;
    float Pan = 0;
    std::vector<Note> Notes;
};

/// The description of an effect or a piece of music. Each element is a track, named after its instrument
/// (Instruments.cpp), with the fields of `Articulation` and of `TrackFields` (Score.cpp):
///
///     <Sound tempo="100" room="0.2" loop="true">
///       <Flute step="0.5" notes="E5:2 G5 - | F#5:4"/>
///       <Pluck notes="C4+E4+G4 -" repeat="2" volume="0.5"/>
///       <Noise notes="x x" at="2" filter="6000" decay="0.1"/>
///     </Sound>
///
/// A note lasts one step, or as many as follow its colon. "+" joins a chord, "-" is a rest, "x" a note without pitch.
/// Bar lines may be left out; where they stand, all bars must be equally long.
struct Score {
    /// Throws a ContentError with file, line and field.
    static Score Read(const ContentFile& file);

    float Tempo = 60;        ///< beats a minute: unless it is given, beats are seconds
    float Swing = 0;         ///< by how many beats each half beat comes late
    float Room = 0;          ///< the share of reverberation, 0 to 1
    float Loudness = -18;    ///< of the loudest moment in decibels below full scale, whatever the tracks' volumes
    bool Loop = false;       ///< ends with its last beat, and what rings on is heard at its beginning
    LinkTo<SoundClip> Next;  ///< the path of the music that plays after this; without one it repeats

    std::vector<Track> Tracks;
    double Seconds = 0;  ///< to the end of the last beat
};
BOOST_DESCRIBE_STRUCT(Score, (), (Tempo, Swing, Room, Loudness, Loop, Next))

}  // namespace engine
