/*
 * Checks sound by its samples: clips are written as text or bytes into mounted files, played or
 * synthesised, and the numbers that come out are compared with those worked out by hand. The
 * Listening tests mix into memory, so there the seconds that are mixed are the clock, not the
 * frames that run. Sound keeps its output and volumes for the whole program, which is why the
 * fixture puts them back. The other tests do without an output, write through a real device to a
 * file, or look at loaded clips and scores alone.
 */
#include <complex>
#include <numbers>
#include <thread>

#include "engine/device/Device.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Score.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundDevice.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

/// A mono recording of 16 bits.
std::string Recording(const std::vector<int16_t>& samples, uint32_t rate = SampleRate) {
    // Two bytes for each sample. The size after RIFF leaves out the first 8 bytes, so it is the 36
    // of the remaining header and the samples.
    const auto size = static_cast<uint32_t>(samples.size() * 2);
    // Takes the words as they lie in memory, so the header comes out right on a machine that puts
    // the low byte first.
    const auto bytes = [](const auto& words) {
        return std::string(reinterpret_cast<const char*>(words.data()), std::span(words).size_bytes());
    };
    // Two of the words hold a pair of 16-bit fields, the low half first: 0x0001'0001 is plain
    // samples on one channel, 0x0010'0002 is 2 bytes a frame and 16 bits a sample.
    return "RIFF" + bytes(std::array{36 + size}) + "WAVEfmt " +
           bytes(std::array<uint32_t, 5>{16, 0x0001'0001, rate, rate * 2, 0x0010'0002}) + "data" +
           bytes(std::array{size}) + bytes(samples);
}

/// How strongly a frequency is present on the left.
double LevelOf(double frequency, const SoundClip& clip) {
    // Turns each sample by the angle the frequency has reached by then. What swings with it adds
    // up in one direction, the rest cancels out. The sum grows with the clip's length, so compare
    // levels within one clip only.
    std::complex<double> sum;
    for (size_t frame = 0; frame < clip.Frames.size(); ++frame)
        sum += std::polar(1.0, 2 * std::numbers::pi * frequency * frame / SampleRate) * double(clip.Frames[frame].x);
    return std::abs(sum);
}

/// Plays into memory. What comes out of the clips "steady" (half of full scale for a second) and "rising" (from
/// nothing to that) shows the levels and places at which they are played.
struct Listening : testing::Test {
    // 16384 is half of 32768, so "steady" is heard as 0.5, and "rising" is at t / 2 after t
    // seconds.
    Listening() {
        std::vector<int16_t> samples(SampleRate, 16384);
        Files::MountText("steady.wav", Recording(samples));
        for (int frame = 0; frame < SampleRate; ++frame)
            samples[frame] = static_cast<int16_t>(16384 * frame / SampleRate);
        Files::MountText("rising.wav", Recording(samples));
        Sound::SetOutput(&Output);
    }
    // The output is a member of this object and goes with it, so Sound must let go of it here.
    ~Listening() override {
        Sound::SetOutput(nullptr);
        Sound::SetVolume(SoundBus::Effects, 1);
        Sound::SetVolume(SoundBus::Music, 1);
    }

    /// Plays on for so many seconds, and gives the last frame.
    Vec2 After(float seconds) {
        // What the engine does once a frame, such as ending the loop of an owner that is gone,
        // comes before the mixing. The frames are the same few for any number of seconds.
        RunFrames();
        // Only the latest call's frames are kept, and there must be at least one for the last to
        // be taken.
        Heard.resize(static_cast<size_t>(seconds * SampleRate));
        Output.Mix(Heard);
        return Heard.back();
    }

    Mixer Output;
    std::vector<Vec2> Heard;
};

TEST_F(Listening, EffectsHaveVolumePanAndPitch) {
    // After 0.4 seconds "rising" stands at 0.2. Panning lowers the far side and leaves the near
    // one, and 7 counts as 1. At pitch 2 the clip is at 0.8 seconds and gives 0.4; at pitch 3 it
    // would be at 1.2 and is over. Options that are no numbers give silence, not noise.
    const std::pair<SoundOptions, Vec2> cases[] = {
        {{}, {0.2f, 0.2f}},        {{.Volume = 0.5f}, {0.1f, 0.1f}}, {{.Pan = -0.5f}, {0.2f, 0.1f}},
        {{.Pan = 7}, {0, 0.2f}},   {{.Pitch = 2}, {0.4f, 0.4f}},     {{.Pitch = 3}, {0, 0}},
        {{NAN, NAN, NAN}, {0, 0}},
    };
    for (const auto& [options, heard] : cases) {
        // Without this the clips of earlier cases would add to the level.
        Sound::StopAll();
        // Written with a capital on purpose: the file is "rising.wav", and case does not count.
        Sound::Play("Rising", options);
        EXPECT_THAT(After(0.4f), IsNear(heard));
    }
}

TEST_F(Listening, ManyEffectsAtOnceDoNotClip) {
    // Forty times 0.5 would add up to 20, so the sum has to be held below 1 and still come out
    // loud.
    for (int count = 0; count < 40; ++count)
        Sound::Play("steady");
    EXPECT_GT(After(0.05f).x, 0.9f);
    EXPECT_LE(std::ranges::max(Heard, {}, [](Vec2 frame) { return frame.x; }).x, 1);
}

TEST_F(Listening, MusicStartsAtAnOffsetLoopsAndPauses) {
    // An offset beyond the clip's one second goes round: 2.5 is 0.5. After 0.1 the music is at 0.6
    // and gives 0.3; after 0.6 more it has come round to 0.2 and gives 0.1.
    Sound::PlayMusic("rising", {}, 2.5f);
    EXPECT_THAT(After(0.1f), IsNear(Vec2(0.3f)));
    EXPECT_THAT(After(0.6f), IsNear(Vec2(0.1f)));
    Sound::SetPaused(true);
    EXPECT_EQ(After(0.02f), Vec2(0));
    Sound::Play("steady");
    EXPECT_EQ(After(0.3f), Vec2(0));
    Sound::SetPaused(false);
    // The music goes on from about 0.2, where it was stopped, and is near 0.4 now, so the pause
    // did not move it. The effect started in the pause is not made up for: it would add 0.5.
    EXPECT_THAT(After(0.18f), IsNear(Vec2(0.2f)));
}

TEST_F(Listening, OldMusicFadesOutUnderTheNewAndOnlyTheLatestPlays) {
    Sound::PlayMusic("steady", {.Pan = -1});
    After(0.1f);
    // The old piece keeps this fade of one second, although the piece that follows it asks for
    // two.
    Sound::StopMusic(1);
    Sound::PlayMusic("rising");
    Sound::PlayMusic("steady", {.Pan = 1}, 0, 2);
    // A fade goes with the square of its progress. The old piece is halfway out, 1/2 squared is
    // 1/4; the new one is a quarter in, 1/4 squared is 1/16. "rising" was replaced before it was
    // heard and adds nothing.
    EXPECT_THAT(After(0.5f), IsNear(Vec2(0.5f / 4, 0.5f / 16)));
    EXPECT_THAT(After(1.5f), IsNear(Vec2(0, 0.5f)));
}

TEST_F(Listening, MusicGoesOnWithTheNextPieceAndForgetsTheOneBefore) {
    Files::MountText("left.xml", "<Sound next='right'><Sine notes='A4' pan='-1'/></Sound>");
    Files::MountText("right.xml", "<Sound next='lost'><Sine notes='A4' pan='1'/></Sound>");
    // Held weakly, so that the test does not itself keep alive the clip that should be let go.
    const std::weak_ptr<const SoundClip> left = Load<SoundClip>("left");
    const CaughtLog log;
    // Searches a whole tenth of a second, because a single frame of a sine can be near zero while
    // it sounds.
    const auto expectSides = [this](bool isLeft, bool isRight) {
        After(0.1f);
        EXPECT_EQ(std::ranges::any_of(Heard, [](Vec2 frame) { return frame.x > 0.01f; }), isLeft);
        EXPECT_EQ(std::ranges::any_of(Heard, [](Vec2 frame) { return frame.y > 0.01f; }), isRight);
    };

    Sound::PlayMusic("left", {}, 0.5f);
    expectSides(true, false);
    Sound::SetPaused(true);
    After(0.02f);
    // Longer than what is left of the piece, which ends within the 1.1 seconds mixed further down.
    // Paused time must not carry it over to the next.
    After(2);
    Sound::SetPaused(false);
    expectSides(true, false);

    // At volume 0 the piece still runs and hands over, so "right" is there when the volume
    // returns.
    Sound::SetVolume(SoundBus::Music, 0);
    After(1);
    After(0.1f);
    Sound::SetVolume(SoundBus::Music, 1);
    expectSides(false, true);
    EXPECT_EQ(Sound::CurrentMusic(), "right");
    EXPECT_TRUE(left.expired());

    After(1);
    expectSides(false, true);
    EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("lost"))) << "the last piece that there is comes again";

    Sound::PlayMusic("left");
    After(0.1f);
    // Stopped by hand, a piece does not hand over to its next one.
    Sound::StopMusic();
    After(2);
    expectSides(false, false);
}

TEST_F(Listening, EachBusHasItsVolumeAndALoopEndsWithItsOwner) {
    auto owner = Make<Object>();
    Sound::PlayMusic("steady", {.Pan = -1});
    Sound::PlayLoop(owner.Get(), "steady", {.Pan = 1});
    Sound::SetVolume(SoundBus::Music, 0.2f);
    Sound::SetVolume(SoundBus::Effects, 0.6f);
    // Music gives 0.5 * 0.2 = 0.1 on the left, effects 0.5 * 0.6 = 0.3 on the right. The clip
    // lasts one second, so at 1.1 both have come round.
    EXPECT_THAT(After(1.1f), IsNear(Vec2(0.1f, 0.3f)));
    owner.Reset();
    EXPECT_THAT(After(0.02f), IsNear(Vec2(0.1f, 0)));
    // Ten frames in, the loop must still be close to its 0.3; it fades within the 0.02 seconds.
    EXPECT_GT(Heard[10].y, 0.25f) << "a sudden end would click";
}

TEST(Sound, CompletesOnceAfterTheClipsLengthWithoutADevice) {
    // 11025 samples at 22050 a second last half a second, counted at the recording's own rate.
    Files::MountText("half.wav", Recording(std::vector<int16_t>(11025), 22050));
    CaughtLog log;
    Object owner;
    auto leaver = Make<Object>();
    std::string done;
    Sound::Play(&owner, "half", {}, [&] { done += "half "; });
    // A clip that cannot be loaded still completes, and well before "half" would, so whoever waits
    // for it is not left waiting.
    Sound::Play(&owner, "missing", {}, [&] { done += "missing "; });
    Sound::Play(leaver.Get(), "half", {}, [&] { done += "leaver "; });
    RunSeconds(0.45f);
    EXPECT_EQ(done, "missing ");
    // Goes before its clip ends at 0.5 seconds, so its callback must not be called any more.
    leaver.Reset();
    RunSeconds(0.1f);
    EXPECT_EQ(done, "missing half ");
    EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("missing")));
}

TEST(Sound, ReachesTheDeviceWhereThereIsOne) {
    // A name that no driver has, so opening fails and the object must say so.
    setenv("SDL_AUDIODRIVER", "none at all", 1);
    EXPECT_FALSE(SoundDevice().IsOpen());

    const std::filesystem::path written = Device::DataFolder() / "loudspeakers";
    // SDL's disk driver writes to a file what would go to the loudspeakers, so the test needs no
    // hardware.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", written.c_str(), 1);
    const SoundDevice device;
    ASSERT_TRUE(device.IsOpen());
    Files::MountText("steady.wav", Recording(std::vector<int16_t>(SampleRate, 32767)));
    Sound::Play("steady", {.Volume = 0.5f, .Pan = -1});
    RunFrames();
    const auto isHeard = [&] {
        const std::string bytes = Files::ReadFromDisk(written);
        // Reads the file as pairs of floats, left and right. The division drops a last frame that
        // is only partly written.
        const std::span frames(reinterpret_cast<const Vec2*>(bytes.data()), bytes.size() / sizeof(Vec2));
        return std::ranges::any_of(frames, [](Vec2 frame) { return glm::distance(frame, Vec2(0.5f, 0)) < 0.001f; });
    };
    // The device takes its sound in its own time, so the file is looked at again every 10
    // milliseconds, for about 5 seconds at most.
    for (int round = 0; round < 500 && !isHeard(); ++round)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(isHeard());
    unsetenv("SDL_AUDIODRIVER");
}

TEST(Sound, ABrokenClipGivesOneMessageThatNamesIt) {
    const std::pair<const char*, const char*> cases[] = {
        {"<Sound><Bell", "bad.xml:1"},
        {"<Sound/>", "at least one track"},
        {"<Sound>\n<Tuba notes='C4'/></Sound>", "bad.xml:2: <Tuba>: there is no such instrument"},
        {"<Sound><Bell notes='C4 H4'/></Sound>", "notes: 'H4' is no note"},
        {"<Sound><Bell notes='4'/></Sound>", "notes: '4' is no note"},
        {"<Sound><Bell notes='C4:-1'/></Sound>", "has no length"},
        {"<Sound><Bell notes='C4 D4 | E4'/></Sound>", "bar 2 has 1 beats, the first has 2"},
        {"<Sound><Bell notes='C4:1e30'/></Sound>", "longer than"},
        {"<Sound><Bell notes='C4' accents=''/></Sound>", "accents: must be"},
        {"<Sound loop='true' next='x'><Bell notes='C4'/></Sound>", "next: what loops has no end"},
        {"<Sound tempo='0'><Bell notes='C4'/></Sound>", "tempo: must be from 20 to 400"},
        {"<Sound><Bell notes='C4' volume='0'/></Sound>", "bad.xml: nothing of it can be heard"},
        {"RIFF, and no more", "bad.wav is no recording"},
    };
    for (const auto& [text, message] : cases) {
        // The first character decides whether the text is read as a score or as a recording.
        const std::string path = text[0] == '<' ? "bad.xml" : "bad.wav";
        Files::MountText(path, text);
        CaughtLog log;
        // The paths are used again for each case, so a cached result would hide the new text.
        EXPECT_FALSE(Load<SoundClip>(path, {.IgnoreCache = true}));
        EXPECT_THAT(log.Lines, ElementsAre(HasSubstr(message)));
    }
}

TEST(Synthesiser, PlaysInTune) {
    // A cent is the 1200th part of an octave, and 2 to the power of 5/1200 is about 1.003.
    constexpr double FiveCents = 1.003;
    const std::tuple<const char*, const char*, double> cases[] = {
        {"Pluck", "A4", 440}, {"Bell", "C#6", 1108.73}, {"Flute", "Bb5", 932.33}, {"Horn", "C4", 261.63}};
    for (const auto& [instrument, note, frequency] : cases) {
        // Vibrato would spread the tone over neighbouring frequencies and blur the peak that is
        // looked for.
        Files::MountText("note.xml", fmt::format("<Sound><{} notes='{}:0.3' vibrato='0'/></Sound>", instrument, note));
        const auto clip = Load<SoundClip>("note", {.IgnoreCache = true});
        // The note is in tune if its own frequency is stronger than those five cents above and
        // below it.
        const double beside = std::max(LevelOf(frequency * FiveCents, *clip), LevelOf(frequency / FiveCents, *clip));
        EXPECT_GT(LevelOf(frequency, *clip), beside) << instrument;
    }
}

TEST(Synthesiser, ALoopEndsOnItsBeatAndComesRoundWithoutAJump) {
    // At tempo 240 a beat lasts a quarter of a second, so the two beats make half a second. The
    // long release and the room sound on past that end and have to come in again at the beginning,
    // which has no note of its own.
    Files::MountText("loop.xml", "<Sound tempo='240' room='0.3' loop='true'><Bass notes='- A2' release='1'/></Sound>");
    const auto clip = Load<SoundClip>("loop");
    const auto& frames = clip->Frames;
    ASSERT_EQ(frames.size(), SampleRate / 2);
    const int last = frames.back().x, beforeLast = frames[frames.size() - 2].x;
    // The end must still be sounding, or two silences would meet and prove nothing.
    EXPECT_GT(std::abs(last), 100);
    // The first frame should go on along the line of the last two, as if the clip had no seam.
    EXPECT_NEAR(frames.front().x, last + (last - beforeLast), 10);
}

TEST(Synthesiser, TheGamesEffectsBeginAndEndInSilence) {
    const std::vector<std::string> paths = Files::List("audio/sfx", ".xml");
    // Without this an empty folder would pass, as the loop would check nothing.
    ASSERT_FALSE(paths.empty());
    for (const std::string& path : paths) {
        const auto clip = Load<SoundClip>(path);
        ASSERT_TRUE(clip);
        EXPECT_LT(glm::length(Vec2(clip->Frames.front())) + glm::length(Vec2(clip->Frames.back())), 100) << path;
    }
}

TEST(Synthesiser, TheFarmsPiecesTakeTurnsAndTheOthersLoopAfterAWholeBar) {
    const auto read = [](std::string_view path) { return Score::Read(*Files::Find(path, SoundClip::Extensions)); };
    std::vector<std::string> turn{"audio/music/MainTheme"};
    // Follows the pieces until one comes up a second time. The limit of 9 ends a chain that does
    // not close.
    while (turn.size() < 9 && std::ranges::count(turn, turn.back()) == 1)
        turn.push_back(read(turn.back()).Next);
    // Six entries of which the last is the first again: five different pieces in a ring.
    EXPECT_EQ(turn.size(), 6);
    EXPECT_EQ(turn.back(), turn.front());

    for (const auto& [path, beatsPerBar] : {std::pair("audio/music/FairTheme", 3), {"audio/music/TenseTheme", 4}}) {
        const Score theme = read(path);
        EXPECT_TRUE(theme.Loop);
        // Seconds times tempo / 60 is the length in beats. The remainder is taken from the nearest
        // whole bar, so a length a hair too short gives almost 0 and not almost a full bar.
        EXPECT_NEAR(std::remainder(theme.Seconds * theme.Tempo / 60, beatsPerBar), 0, 0.001);
    }
}

}  // namespace
}  // namespace tests
