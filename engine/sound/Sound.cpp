#include "engine/sound/Sound.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/sound/Mixer.h"
#include "engine/time/Clock.h"

namespace engine::Sound {
namespace {

/// Music or a looping effect, from the request on. Its end cancels the load.
struct Loop : Object {
    Lifetime Owner;
    Mixer::VoiceId Voice = Mixer::NoVoice;
};

Mixer* output = nullptr;
std::array<float, 2> volumes{1, 1};
bool paused = false;

const Object effectLoader;
int stopCount = 0;  // tells an effect that it was stopped while it loaded
std::vector<std::unique_ptr<Loop>> loops;
std::unique_ptr<Loop> music;
std::string musicPath;

std::unique_ptr<Loop> StartLoop(std::string_view path, Mixer::Playback playback) {
    auto loop = std::make_unique<Loop>();
    playback.IsLooping = true;
    // Nobody waits for a loop, so a piece that nobody can hear is not worth rendering.
    if (output) {
        LoadAsync<SoundClip>(loop.get(), path, [&loop = *loop, playback](Asset<SoundClip> clip) {
            if (clip && output)
                loop.Voice = output->Start(std::move(clip), playback);
        });
    }
    return loop;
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
    loops.push_back(StartLoop(path, {.Options = options}));
    loops.back()->Owner = Lifetime(owner);
    OnPlayed().Raise(path);
}

void StopLoop(const Object* owner) {
    StopLoopsWhere([&](const Loop& loop) { return loop.Owner == Lifetime(owner); });
}

void PlayMusic(std::string_view path, SoundOptions options, float startSeconds, float fadeInSeconds) {
    std::string newPath(path);  // `path` may be the current one's
    StopMusic();
    musicPath = std::move(newPath);
    music = StartLoop(
        musicPath,
        {.Options = options, .Bus = SoundBus::Music, .StartSeconds = startSeconds, .FadeInSeconds = fadeInSeconds});
}

void StopMusic(float fadeOutSeconds) {
    if (music && output)
        output->Stop(music->Voice, fadeOutSeconds);
    music.reset();
    musicPath.clear();
}

const std::string& CurrentMusic() {
    return musicPath;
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
}

}  // namespace engine::Sound
