#include "engine/sound/Sound.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/sound/Mixer.h"
#include "engine/time/Clock.h"

namespace engine::Sound {
namespace {

/// A looping effect, from the request on. Its end cancels the load.
struct Loop : Object {
    Lifetime Owner;
    Mixer::VoiceId Voice = Mixer::NoVoice;
};

/// A piece of music, from the request on. Its end cancels the load.
struct Piece : Object {
    std::string Path;
    Mixer::Playback Playback;
    bool IsLoaded = false;
    Asset<SoundClip> Clip;
    Mixer::VoiceId Voice = Mixer::NoVoice;
};

Mixer* output = nullptr;
std::array<float, 2> volumes{1, 1};
bool paused = false;

const Object effectLoader;
int stopCount = 0;  // tells an effect that it was stopped while it loaded
std::vector<std::unique_ptr<Loop>> loops;
std::unique_ptr<Piece> music, nextMusic;

void LoadMusic(std::string_view path, const Mixer::Playback& playback) {
    nextMusic = std::make_unique<Piece>();
    nextMusic->Path = path;
    nextMusic->Playback = playback;
    // Nobody waits for music, so a piece that nobody can hear is not worth rendering.
    if (!output)
        return;
    LoadAsync<SoundClip>(nextMusic.get(), path, [&piece = *nextMusic](Asset<SoundClip> clip) {
        // A piece takes some fifteen megabytes, and should go as soon as it has been played.
        if (clip)
            Assets::Forget(clip);
        piece.Clip = std::move(clip);
        piece.IsLoaded = true;
    });
}

/// Begins the next piece when the one before has died away. It is made only shortly before, so that there are never
/// more than two in memory.
void UpdateMusic() {
    constexpr float SecondsToLoad = 20;
    if (!output)
        return;
    const float secondsLeft = music ? output->SecondsLeft(music->Voice) : 0;
    if (music && !nextMusic && secondsLeft < SecondsToLoad)
        LoadMusic(music->Clip->Next, {.Options = music->Playback.Options, .Bus = SoundBus::Music});
    if (secondsLeft > 0 || !nextMusic || !nextMusic->IsLoaded)
        return;
    // Where the next one is broken, the music goes on with the piece that there is.
    if (nextMusic->Clip)
        music = std::move(nextMusic);
    nextMusic.reset();
    if (music) {
        music->Playback.IsLooping = music->Clip->Next.empty();
        music->Voice = output->Start(music->Clip, music->Playback);
    }
}

template <class Predicate>
void StopLoopsWhere(Predicate concerns) {
    std::erase_if(loops, [&](const std::unique_ptr<Loop>& loop) {
        const bool ends = concerns(*loop);
        if (ends && output)
            output->Stop(loop->Voice);
        return ends;
    });
}

}  // namespace

void Play(std::string_view path, SoundOptions options) {
    Play(nullptr, path, options, nullptr);
}

void Play(const Object* owner, std::string_view path, SoundOptions options, std::function<void()> done) {
    auto start = [=, waiter = Ref(owner), stopsBefore = stopCount, done = std::move(done)](Asset<SoundClip> clip) {
        if (clip && output && !paused && stopsBefore == stopCount)
            output->Start(clip, {.Options = options});
        if (waiter && done)
            DelayedCall(waiter, clip ? clip->Seconds() : 0, done);
    };
    LoadAsync<SoundClip>(&effectLoader, path, std::move(start));
    OnPlayed().Raise(path);
}

void PlayLoop(const Object* owner, std::string_view path, SoundOptions options) {
    StopLoop(owner);
    Loop& loop = *loops.emplace_back(std::make_unique<Loop>());
    loop.Owner = Lifetime(owner);
    if (output) {
        LoadAsync<SoundClip>(&loop, path, [&loop, options](Asset<SoundClip> clip) {
            if (clip && output)
                loop.Voice = output->Start(std::move(clip), {.Options = options, .IsLooping = true});
        });
    }
    OnPlayed().Raise(path);
}

void StopLoop(const Object* owner) {
    StopLoopsWhere([&](const Loop& loop) { return loop.Owner == Lifetime(owner); });
}

void PlayMusic(std::string_view path, SoundOptions options, float startSeconds, float fadeInSeconds) {
    StopMusic();
    LoadMusic(
        path,
        {.Options = options, .Bus = SoundBus::Music, .StartSeconds = startSeconds, .FadeInSeconds = fadeInSeconds});
}

void StopMusic(float fadeOutSeconds) {
    if (music && output)
        output->Stop(music->Voice, fadeOutSeconds);
    music.reset();
    nextMusic.reset();
}

std::string CurrentMusic() {
    return music ? music->Path : nextMusic ? nextMusic->Path : "";
}

void StopAll() {
    StopMusic();
    loops.clear();
    ++stopCount;
    if (output)
        output->StopAll();
}

void SetVolume(SoundBus bus, float volume) {
    volumes[static_cast<int>(bus)] = volume > 0 ? std::min(volume, 1.0f) : 0;
    if (output)
        output->SetVolume(bus, Volume(bus));
}

float Volume(SoundBus bus) {
    return volumes[static_cast<int>(bus)];
}

void SetPaused(bool isPaused) {
    paused = isPaused;
    if (output)
        output->SetPaused(isPaused);
}

Event<std::string_view>& OnPlayed() {
    static Event<std::string_view> event;
    return event;
}

void SetOutput(Mixer* mixer) {
    StopAll();
    output = mixer;
    SetPaused(paused);
    for (const SoundBus bus : {SoundBus::Effects, SoundBus::Music})
        SetVolume(bus, Volume(bus));
}

void Update() {
    StopLoopsWhere([](const Loop& loop) { return !loop.Owner.IsAlive(); });
    UpdateMusic();
}

}  // namespace engine::Sound
